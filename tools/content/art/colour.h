// Colours as SVG writes them ("#rrggbb" or "#rrggbbaa"), and the three tones of a material.
#pragma once

#include <string>
#include <string_view>

namespace brimhold::content {

using Colour = std::string;

// The dark line round figures, glyphs and words.
inline constexpr char kOutline[] = "#17121f";

// `amount` 0 gives `from` and 1 gives `to`.
Colour mix(std::string_view from, std::string_view to, double amount);
Colour withAlpha(std::string_view colour, double alpha);

// From 1 to 21, as the accessibility guidelines for the web measure it. Text needs 4.5.
double contrast(std::string_view one, std::string_view other);
// The colour, moved towards `shade` and then towards black until pale letters stand out on it.
Colour legibleGround(std::string_view colour, std::string_view shade);

struct Palette {
    Colour light;
    Colour base;
    Colour dark;

    static Palette around(std::string_view base);
};

}  // namespace brimhold::content
