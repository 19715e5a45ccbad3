// Small operations on text that the content tools share.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold::content {

inline constexpr std::array<std::string_view, 4> kLanguages{"en", "kr", "jp", "cnt"};

// Keeps empty pieces.
std::vector<std::string> split(std::string_view text, char separator);

// The pieces between spaces.
std::vector<std::string> words(std::string_view text);

std::string replaceAll(std::string text, std::string_view from, std::string_view to);
std::string escapeXml(std::string_view text);

// Nothing unless the whole text is a number.
std::optional<double> parseNumber(std::string_view text);

}  // namespace brimhold::content
