// Turns words into outlines, so that they can be fitted, stroked and filled like any other shape.
#pragma once

#include <string>
#include <string_view>

#include "tools/content/art/look.h"

namespace brimhold::content {

inline constexpr double kLetteringSize = 100;

struct Lettering {
    std::string path;  // SVG path data of one line at kLetteringSize, its baseline at y = 0
    Box ink;
};

// `language` is an index into kLanguages; it chooses the forms of the Han characters.
Lettering letter(const std::string& line, bool serif, std::size_t language);

}  // namespace brimhold::content
