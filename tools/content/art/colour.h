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

struct Palette {
    Colour light;
    Colour base;
    Colour dark;

    static Palette around(std::string_view base);
};

}  // namespace brimhold::content
