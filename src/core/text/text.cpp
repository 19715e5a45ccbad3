#include "core/text/text.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/numbers.h"

namespace brimhold {
namespace {

constexpr auto kNowhere = std::string_view::npos;

bool isAsciiLetterOrDigit(char byte) {
    return (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') ||
           (byte >= '0' && byte <= '9');
}

// Only ASCII letters and digits, and the bytes of `spared`, stay as they are.
std::string percentEncoded(std::string_view text, std::string_view spared) {
    std::string encoded;
    for (const char byte : text) {
        if (isAsciiLetterOrDigit(byte) || spared.find(byte) != kNowhere) {
            encoded += byte;
        } else {
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(byte));
        }
    }
    return encoded;
}

// The byte that a text such as "%2F" starts with.
std::optional<char> escapedByte(std::string_view text) {
    if (text.size() < 3 || text[0] != '%') {
        return std::nullopt;
    }
    unsigned value = 0;
    const char* end = text.data() + 3;
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) {
        return std::nullopt;
    }
    return static_cast<char>(value);
}

}  // namespace

std::vector<std::string> split(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    std::size_t start = text.find_first_not_of(separators);
    while (start != kNowhere) {
        const std::size_t end = text.find_first_of(separators, start);
        pieces.emplace_back(text.substr(start, end - start));
        start = text.find_first_not_of(separators, end);
    }
    return pieces;
}

std::vector<std::string> explode(std::string_view delimiter, std::string_view text) {
    std::vector<std::string> pieces;
    if (delimiter.empty()) {
        return pieces;
    }
    for (std::size_t end = text.find(delimiter); end != kNowhere; end = text.find(delimiter)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + delimiter.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::vector<int> splitInts(std::string_view text, std::string_view separators) {
    std::vector<int> numbers;
    for (const std::string& piece : split(text, separators)) {
        if (const auto number = parseInt(piece)) {
            numbers.push_back(*number);
        }
    }
    return numbers;
}

std::string join(std::span<const std::string> pieces, std::string_view separator) {
    return fmt::to_string(fmt::join(pieces, separator));
}

std::string join(std::span<const int> numbers, std::string_view separator) {
    return fmt::to_string(fmt::join(numbers, separator));
}

std::string_view trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    const std::size_t first = text.find_first_not_of(kBlanks);
    if (first == kNowhere) {
        return {};
    }
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to) {
    return from.empty() ? std::string(text) : join(explode(from, text), to);
}

std::string toLower(std::string_view text) {
    std::string lower(text);
    for (char& byte : lower) {
        if (byte >= 'A' && byte <= 'Z') {
            byte = static_cast<char>(byte - 'A' + 'a');
        }
    }
    return lower;
}

std::string numberFormat(double number) {
    // From 15 digits on, numberText would turn to an exponent.
    const bool whole = number == std::trunc(number);
    return numberFormat(whole ? std::to_string(toInt64(number)) : numberText(number));
}

std::string numberFormat(std::string_view numericText) {
    constexpr std::size_t kGroup = 3;
    std::string text(numericText);
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    std::size_t end = std::min(text.find_first_not_of("0123456789", first), text.size());
    while (end - first > kGroup) {
        end -= kGroup;
        text.insert(end, 1, ',');
    }
    return text;
}

std::string urlencode(std::string_view text) {
    return replaceAll(percentEncoded(replaceAll(text, "\n", "\r\n"), " "), " ", "+");
}

std::string encodePath(std::string_view text) {
    return percentEncoded(text, "-._~/@");
}

std::string urldecode(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (const auto byte = escapedByte(text.substr(i))) {
            decoded += *byte;
            i += 2;
        } else {
            decoded += text[i] == '+' ? ' ' : text[i];
        }
    }
    return replaceAll(decoded, "\r\n", "\n");
}

}  // namespace brimhold
