// UTF-8 text as letters. Broken sequences count as one replacement mark each; nothing throws.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace brimhold::utf8 {

inline constexpr char32_t kReplacementMark = 0xFFFD;

bool isValid(std::string_view text);
// The text with a replacement mark for every broken sequence.
std::string repaired(std::string_view text);

std::u32string decode(std::string_view text);
std::string encode(std::u32string_view letters);
std::string encode(char32_t letter);

// The number of letters.
std::size_t length(std::string_view text);
// The first `letters` letters.
std::string prefix(std::string_view text, std::size_t letters);

}  // namespace brimhold::utf8
