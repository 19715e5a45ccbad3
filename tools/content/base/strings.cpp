/*
 * Cuts, replaces, escapes and parses text for the content tools.
 */
#include "tools/content/base/strings.h"

#include <charconv>

namespace brimhold::content {

std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (auto end = text.find(separator); end != text.npos; end = text.find(separator)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    // What follows the last separator is a piece too: an empty text gives one empty piece, and
    // "a," gives two.
    pieces.emplace_back(text);
    return pieces;
}

std::vector<std::string> words(std::string_view text) {
    auto pieces = split(text, ' ');
    // Repeated spaces and those at the ends leave empty pieces.
    std::erase(pieces, "");
    return pieces;
}

std::string replaceAll(std::string text, std::string_view from, std::string_view to) {
    // The search goes on behind the inserted text, so a replacement that contains `from` is not
    // replaced again.
    for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) {
        text.replace(at, from.size(), to);
    }
    return text;
}

std::string escapeXml(std::string_view text) {
    // The ampersand goes first, or it would also catch those of the entities written below.
    std::string escaped = replaceAll(std::string(text), "&", "&amp;");
    escaped = replaceAll(std::move(escaped), "<", "&lt;");
    escaped = replaceAll(std::move(escaped), ">", "&gt;");
    return replaceAll(std::move(escaped), "\"", "&quot;");
}

std::optional<double> parseNumber(std::string_view text) {
    double number = 0;
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, number);
    // The whole text must be a number: "12px" and an empty text give nothing.
    if (result.ec != std::errc() || result.ptr != end) {
        return std::nullopt;
    }
    return number;
}

}  // namespace brimhold::content
