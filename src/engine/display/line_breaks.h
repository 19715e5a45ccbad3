// Where a line of text may end, by the rules of each script.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace brimhold {

// Between a letter and the one before it. A good break stands between words or phrases; a poor one
// splits a Chinese or Japanese word.
enum class LineBreak : std::uint8_t { None, Poor, Good };

// One for each letter.
std::vector<LineBreak> findLineBreaks(std::u32string_view text);

}  // namespace brimhold
