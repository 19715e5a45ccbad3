/*
 * Extends the content area equally on two opposite sides until it has the window's shape, within
 * the limits.
 */
#include "engine/screen.h"

#include <cmath>

namespace brimhold {
namespace {

constexpr float kWidest = 16.0F / 9;
constexpr float kTallest = 4.0F / 3;

}  // namespace

Screen Screen::forWindow(Size window) {
    const float aspect =
        std::clamp(window.width / std::max(window.height, 1.0F), kTallest, kWidest);
    // Whole margins keep what is placed from an edge on whole pixels.
    const float marginX = std::round((kContentSize.height * aspect - kContentSize.width) / 2);
    // At most one margin is positive. A 16:9 window gives 89 and -50, so sx is -89, sw 1049 and
    // smw 1138.
    const float marginY = std::round((kContentSize.width / aspect - kContentSize.height) / 2);
    Screen screen;
    screen.sx = marginX > 0 ? -marginX : 0;
    screen.sy = marginY > 0 ? -marginY : 0;
    screen.sw = kContentSize.width - screen.sx;
    screen.sh = kContentSize.height - screen.sy;
    screen.smw = screen.sw - screen.sx;
    screen.smh = screen.sh - screen.sy;
    return screen;
}

}  // namespace brimhold
