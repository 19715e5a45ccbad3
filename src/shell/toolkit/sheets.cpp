/*
 * Supplies shared sheets and draws whole numbers as rows of digit pictures. Both number functions
 * reduce their value to plain digits and pick a style and a first position; addDigits() then
 * places one frame for each digit. No sign is ever drawn, so a caller that needs one has to show
 * it in some other way.
 */
#include "shell/toolkit/sheets.h"

#include <algorithm>
#include <cmath>

#include "core/numbers.h"
#include "shell/game.h"
#include "shell/toolkit/resources.h"

namespace brimhold {
namespace {

constexpr float kUsualDigitGap = 25;

float numbertextGap(Digits style) {
    switch (style) {
        case Digits::LightLarge:
            return 30;
        case Digits::Yellow:
            return 18;
        default:
            return kUsualDigitGap;
    }
}

std::string digitsOf(std::int64_t number) {
    const std::string digits = std::to_string(number);
    // The sign is cut from the text rather than the number negated, because the smallest 64-bit
    // value has no positive counterpart.
    return number < 0 ? digits.substr(1) : digits;
}

Canvas addDigits(const Canvas& parent, Point at, const std::string& digits, Digits style, float x,
                 float gap) {
    const Canvas group = parent.group(at, "number_" + digits);
    const SheetRef sheet = imageNumberSheet(parent.game());
    for (const char digit : digits) {
        // A style's value is the frame of its 0 and the other digits follow it: a 7 in Red is
        // frame 41 + 7 = 48.
        group.sheetImage(sheet, static_cast<int>(style) + (digit - '0'), {x, 0});
        x += gap;
    }
    return group;
}

}  // namespace

SheetRef imageNumberSheet(Game& game) {
    return game.resources.preloadSheet("images/sheet/imageNumberSheet.png");
}

SheetRef imageNumber2(Game& game) {
    return game.resources.sheet("images/sheet/imageNumber2.png");
}

SheetRef wholePicture(Game& game, std::string_view path) {
    const Image picture(game.resources.picture(path));
    return Sheet::grid(picture.texture(), picture.naturalSize(), 1);
}

// The sheet lists its frames from the bottom up, and a scroll view wants them from the top down.
SheetRef scrollBarOption(Game& game) {
    // The order is reversed in a copy, so that the sheet handed out by the resources keeps its
    // own.
    auto bar = std::make_shared<Sheet>(*game.resources.sheet("sheets/scrollBarSheet.png"));
    std::ranges::reverse(bar->entries);
    return bar;
}

Canvas num(const Canvas& parent, double number, Point at, bool blue) {
    // Blue wins over the sign, and 0 counts as green.
    const Digits style = blue ? Digits::Blue : number < 0 ? Digits::Red : Digits::ShadowGreen;
    // Adding a half rounds the magnitude: -12.6 becomes 13.1 and shows as a red 13.
    return addDigits(parent, at, digitsOf(toInt64(std::abs(number) + 0.5)), style, 0,
                     kUsualDigitGap);
}

Canvas getBitmapNumber(const Canvas& parent, std::int64_t number, Point at,
                       const BitmapNumber& style) {
    const std::string digits = digitsOf(number);
    const float gap = style.gap > 0 ? style.gap : numbertextGap(style.base);
    const float length = gap * static_cast<float>(digits.size());
    // This is where the last digit stands, and the first is counted back from it. Three digits at
    // a gap of 25 have a length of 75: Left puts them at 25, 50 and 75, Right at -50, -25 and 0,
    // and the centred form at -12.5, 12.5 and 37.5.
    const float lastX = style.align == Align::Left    ? length
                        : style.align == Align::Right ? 0
                                                      : length / 2;
    return addDigits(parent, at, digits, style.base, lastX - length + gap, gap);
}

}  // namespace brimhold
