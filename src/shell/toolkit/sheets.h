// The sheets that several screens share, and numbers drawn from their digits.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

// The styles of the number sheet, by the frame of their 0.
enum class Digits {
    LightGreen = 1,
    LightLarge = 11,
    White = 21,
    Yellow = 31,
    Red = 41,
    ShadowGreen = 51,
    Plain = 61,
    Blue = 71,
    Experience = 81,
    Small = 91,
};

SheetRef imageNumberSheet(Game& game);
// The digits of the hero tower's floors: digit d is frame d + 1.
SheetRef imageNumber2(Game& game);
// For ScrollOptions::scrollBar.
SheetRef scrollBarOption(Game& game);
// A plain picture as a sheet of one frame, as particle emitters take it.
SheetRef wholePicture(Game& game, std::string_view path);

// A rounded number whose first digit stands at the origin: green, red without a sign when it is
// negative, or blue.
Canvas num(const Canvas& parent, double number, Point at = {}, bool blue = false);

struct BitmapNumber {
    Digits base = Digits::LightGreen;
    Align align = Align::Center;
    float gap = 0;  // From digit to digit; 0 takes the style's own.
};

// The digits of the number's magnitude.
Canvas getBitmapNumber(const Canvas& parent, std::int64_t number, Point at = {},
                       const BitmapNumber& style = {});

}  // namespace brimhold
