// The part of the plane that the player sees. It is fixed at start by the window's shape.
#pragma once

#include "engine/geometry.h"

namespace brimhold {

// Layouts are made for this area; the visible area holds it and may reach beyond it.
inline constexpr Size kContentSize{960, 640};
inline constexpr Point kContentCenter{480, 320};

struct Screen {
    // Windows wider than 16:9 or taller than 4:3 get black bars.
    static Screen forWindow(Size window);

    Box area() const { return {sx, sy, sw, sh}; }
    Point center() const { return {scx, scy}; }
    Size size() const { return {smw, smh}; }

    float sx = 0;     // left edge
    float sy = 0;     // top edge
    float sw = 960;   // right edge
    float sh = 640;   // bottom edge
    float smw = 960;  // width
    float smh = 640;  // height
    float scx = 480;  // centre
    float scy = 320;
};

}  // namespace brimhold
