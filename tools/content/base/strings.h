// What the content tools share of text: the languages, and the core's operations.
#pragma once

#include <array>
#include <string_view>

#include "core/formats/xml.h"
#include "core/numbers.h"
#include "core/text/text.h"

namespace brimhold::content {

inline constexpr std::array<std::string_view, 4> kLanguages{"en", "kr", "jp", "cnt"};

// The pieces between spaces.
inline std::vector<std::string> words(std::string_view text) {
    return split(text, " ");
}

}  // namespace brimhold::content
