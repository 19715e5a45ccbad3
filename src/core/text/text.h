// Cutting, joining and encoding of text. UTF-8 is in utf8.h, pack texts in placeholders.h.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold {

// The non-empty pieces between separators. Every byte of `separators` is one.
std::vector<std::string> split(std::string_view text, std::string_view separators = ":");
// Cuts at every `delimiter` and keeps empty pieces. An empty delimiter gives an empty list.
std::vector<std::string> explode(std::string_view delimiter, std::string_view text);
// The pieces that are numbers: "1, 2,x,3" gives 1, 2 and 3.
std::vector<int> splitInts(std::string_view text, std::string_view separators = ",");

std::string join(std::span<const std::string> pieces, std::string_view separator);
std::string join(std::span<const int> numbers, std::string_view separator);

// Without blanks, tabs and line ends at either end.
std::string_view trim(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);
// Changes ASCII letters only.
std::string toLower(std::string_view text);

inline bool contains(std::string_view text, std::string_view part) {
    return text.find(part) != std::string_view::npos;
}

// Groups the digits of the whole part: 1234567 gives "1,234,567", 1234.5 gives "1,234.5".
std::string numberFormat(double number);
std::string numberFormat(std::string_view numericText);

// For a form field: only ASCII letters and digits stay, a line feed goes as CR LF.
std::string urlencode(std::string_view text);
std::string urldecode(std::string_view text);
// The path of an address, with blanks and the like percent-encoded.
std::string encodePath(std::string_view text);

}  // namespace brimhold
