/*
 * Finds listed words inside a text, either to refuse it or to star them out. The constructor
 * stores the words in small letters, and both searches lower the text in the same way first. A hit
 * within a longer word counts too.
 */
#include "common/text/word_filter.h"

#include <algorithm>

#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

bool continuesLetter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

}  // namespace

WordFilter::WordFilter(std::string_view list, std::string_view ignoredBytes) {
    for (std::string& word : split(list, "\n")) {
        if (static_cast<unsigned char>(word.back()) < ' ') {
            word.pop_back();
        }
        std::erase_if(word, [&](char byte) { return ignoredBytes.find(byte) != word.npos; });
        if (!word.empty()) {
            words_.push_back(toLower(word));
        }
    }
}

WordFilter WordFilter::load(const std::filesystem::path& file, std::string_view ignoredBytes) {
    return WordFilter(files::read(file).value_or(""), ignoredBytes);
}

bool WordFilter::forbids(std::string_view text) const {
    const std::string lowered = toLower(text);
    return std::ranges::any_of(words_, [&](const auto& word) { return contains(lowered, word); });
}

std::string WordFilter::masked(std::string_view text) const {
    const std::string lowered = toLower(text);
    // Flags bytes of the original by positions found in the lowered copy, so toLower must keep the
    // length.
    std::vector<bool> hidden(text.size());
    for (const std::string& word : words_) {
        // Relies on words_ holding no empty word, for which the search would never move on.
        for (auto at = lowered.find(word); at != word.npos;
             at = lowered.find(word, at + word.size())) {
            std::fill_n(hidden.begin() + static_cast<std::ptrdiff_t>(at), word.size(), true);
        }
    }
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (!hidden[i]) {
            result += text[i];
        } else if (!continuesLetter(text[i])) {
            // A three-byte syllable gets one star, for its leading byte; the other two are
            // dropped.
            result += '*';
        }
    }
    return result;
}

}  // namespace brimhold
