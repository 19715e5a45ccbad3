// The words that players may not use in names, guild texts and the chat.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold {

// Words are compared as plain text. Capitals from A to Z equal small letters.
class WordFilter {
public:
    // Bytes to take out of every listed word; a line's carriage return always goes.
    static constexpr std::string_view kBlanks = " \t\n\v\f\r";

    WordFilter() = default;
    // One word on each line. A line that ends up empty is skipped: it would match every text.
    explicit WordFilter(std::string_view list, std::string_view ignoredBytes = {});
    // A missing file forbids nothing.
    static WordFilter load(const std::filesystem::path& file, std::string_view ignoredBytes = {});

    bool forbids(std::string_view text) const;
    // The text with a star for every letter of a forbidden word.
    std::string masked(std::string_view text) const;

private:
    std::vector<std::string> words_;
};

}  // namespace brimhold
