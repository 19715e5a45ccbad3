/*
 * Text is checked and repaired by the utf8cpp library; decode() repairs first, and length() and
 * prefix() work on what it returns.
 */
#include "core/text/utf8.h"

#include <utf8cpp/utf8.h>

#include <iterator>

namespace brimhold::utf8 {
namespace {

// Whether UTF-8 can encode the number: 0x1F600 passes, but 0xD800, a surrogate, and 0x110000 do
// not.
bool isLetter(char32_t code) {
    const bool surrogate = code >= 0xD800 && code <= 0xDFFF;
    return code <= 0x10FFFF && !surrogate;
}

}  // namespace

bool isValid(std::string_view text) {
    return ::utf8::is_valid(text.begin(), text.end());
}

std::string repaired(std::string_view text) {
    std::string result;
    ::utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(result), kReplacementMark);
    return result;
}

// Repairing comes first because utf8to32() throws on a broken sequence.
std::u32string decode(std::string_view text) {
    const std::string valid = repaired(text);
    std::u32string letters;
    ::utf8::utf8to32(valid.begin(), valid.end(), std::back_inserter(letters));
    return letters;
}

std::string encode(std::u32string_view letters) {
    std::string text;
    for (const char32_t letter : letters) {
        ::utf8::append(isLetter(letter) ? letter : kReplacementMark, std::back_inserter(text));
    }
    return text;
}

std::string encode(char32_t letter) {
    return encode(std::u32string_view(&letter, 1));
}

std::size_t length(std::string_view text) {
    return decode(text).size();
}

// A text with fewer than `letters` letters comes back whole, though repaired.
std::string prefix(std::string_view text, std::size_t letters) {
    return encode(decode(text).substr(0, letters));
}

}  // namespace brimhold::utf8
