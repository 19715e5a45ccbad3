/*
 * Draws a number as a row of pictures, one sheet frame for each decimal digit. The chapter and
 * floor functions differ in sheet, first frame and pitch, and share one loop.
 */
#include "lobbies/digit_rows.h"

#include <cstdlib>

#include "shell/toolkit/sheets.h"

namespace brimhold::lobbies {
namespace {

constexpr float kChapterPitch = 20;
constexpr float kClosePitch = 18;
constexpr float kWidePitch = 33;

// Frames for 0 to 9 must follow one another from `zeroFrame`: with 1, the digit 7 is frame 8. The
// sign is dropped.
Canvas addDigits(const Canvas& row, int number, const SheetRef& sheet, int zeroFrame, float pitch) {
    Point at;
    for (const char digit : std::to_string(std::abs(number))) {
        row.sheetImage(sheet, zeroFrame + (digit - '0'), at);
        at.x += pitch;
    }
    return row;
}

}  // namespace

Canvas addChapterNumber(const Canvas& parent, int number, Point at, ChapterDigits style) {
    // Indexed by ChapterDigits, so both must keep the same order.
    constexpr Digits kStyles[] = {Digits::White, Digits::Yellow, Digits::ShadowGreen, Digits::Blue};
    return addDigits(parent.group(at), number, imageNumberSheet(parent.game()),
                     static_cast<int>(kStyles[static_cast<int>(style)]), kChapterPitch);
}

Canvas addFloorNumber(const Canvas& parent, int number, Point at, FloorDigits style) {
    return addDigits(parent.group(at), number, imageNumber2(parent.game()), 1,
                     style == FloorDigits::Close ? kClosePitch : kWidePitch);
}

}  // namespace brimhold::lobbies
