#include "engine/display/line_breaks.h"

#include <unicode/brkiter.h>

#include <algorithm>
#include <memory>

namespace brimhold {
namespace {

constexpr std::u32string_view kClosingMarks = U"、。，．！？：；）」』】〉》〕…～・,.!?:;)]%";
constexpr std::u32string_view kOpeningMarks = U"（「『【〈《〔([";
constexpr std::u32string_view kLeaningLetters = U"ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々";
constexpr std::u32string_view kHonorifics = U"おご";
constexpr std::u32string_view kJapaneseParticles = U"をがはにへとでもの";
constexpr std::u32string_view kVerbStems = U"りきしちみびぎけせれえめべげ";
constexpr std::u32string_view kChineseParticles =
    U"的了著與和或及並也都就已將會可能要在從到至對後前時以為是";

bool isOneOf(std::u32string_view letters, char32_t code) {
    return letters.find(code) != letters.npos;
}

bool isHiragana(char32_t code) {
    return code >= 0x3041 && code < 0x30A0;
}

bool isKatakana(char32_t code) {
    return code >= 0x30A0 && code < 0x3100;
}

bool isHan(char32_t code) {
    return (code >= 0x3400 && code < 0xA000) || (code >= 0xF900 && code < 0xFB00) ||
           code >= 0x20000;
}

// Korean, like English, breaks at blanks.
bool isIdeographic(char32_t code) {
    return isHan(code) || (code >= 0x2E80 && code < 0x3130) || (code >= 0x3190 && code < 0x3400) ||
           (code >= 0xFF00 && code < 0xFFF0);
}

// Chinese and Japanese may break nearly anywhere, but a katakana word stays whole.
bool mayBreakBetween(char32_t before, char32_t after) {
    if (after == U' ') {
        return false;
    }
    if (before == U' ') {
        return true;
    }
    if (isOneOf(kClosingMarks, after) || isOneOf(kLeaningLetters, after) ||
        isOneOf(kOpeningMarks, before) || before == U'～') {
        return false;
    }
    if (isKatakana(before) && isKatakana(after)) {
        return before == U'・';
    }
    return before == U'-' || isIdeographic(before) || isIdeographic(after);
}

// The length of the word that begins with each letter; 0 inside a word.
std::vector<int> findWords(std::u32string_view text) {
    static const auto kWords = [] {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<icu::BreakIterator>(
            icu::BreakIterator::createWordInstance(icu::Locale::getRoot(), error));
    }();
    std::vector<int> lengths(text.size());
    if (kWords == nullptr) {
        return lengths;
    }
    icu::UnicodeString units;
    for (const char32_t code : text) {
        units.append(static_cast<UChar32>(code));
    }
    const std::unique_ptr<icu::BreakIterator> words(kWords->clone());
    words->setText(units);
    std::size_t letter = 0;
    int begin = words->first();
    for (int end = words->next(); end != icu::BreakIterator::DONE; end = words->next()) {
        lengths[letter] = units.countChar32(begin, end - begin);
        letter += lengths[letter];
        begin = end;
    }
    return lengths;
}

// Whether the Japanese phrase that ends with the hiragana before `i` is a whole one.
bool endsPhrase(std::u32string_view text, std::size_t i) {
    const char32_t last = text[i - 1];
    if (!isHiragana(text[i])) {
        // "Take back" and "time left" are one word each, of two stems.
        const bool joinsStems =
            i > 1 && isHan(text[i - 2]) && isOneOf(kVerbStems, last) && isHan(text[i]);
        return !isOneOf(kHonorifics, last) && !joinsStems;
    }
    const bool followsNoun = i > 1 && !isHiragana(text[i - 2]);
    return followsNoun && isOneOf(kJapaneseParticles, last) &&
           !isOneOf(kJapaneseParticles, text[i]);
}

// Whether a word of two letters or more begins between these Han characters. Single ones belong
// together, as in names, unless they stand for a word such as "of" or "and".
bool beginsWord(std::u32string_view text, const std::vector<int>& words, std::size_t i) {
    return words[i] > 1 && (words[i - 1] != 1 || isOneOf(kChineseParticles, text[i - 1]));
}

// A good break splits no word, and leaves no particle or suffix to the next line.
bool isGoodBreak(std::u32string_view text, const std::vector<int>& words, std::size_t i) {
    const char32_t before = text[i - 1];
    if (before == U' ') {
        const bool followsNumber = i > 1 && text[i - 2] >= U'0' && text[i - 2] <= U'9';
        return !followsNumber || !isHan(text[i]);
    }
    if (before == U'-' || isOneOf(kClosingMarks, before)) {
        return true;
    }
    if (isHiragana(before)) {
        return words[i] > 0 && endsPhrase(text, i);
    }
    return isHan(before) && isHan(text[i]) && beginsWord(text, words, i);
}

}  // namespace

std::vector<LineBreak> findLineBreaks(std::u32string_view text) {
    std::vector<LineBreak> breaks(text.size());
    const std::vector<int> words =
        std::ranges::any_of(text, isIdeographic) ? findWords(text) : std::vector<int>(text.size());
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (mayBreakBetween(text[i - 1], text[i])) {
            breaks[i] = isGoodBreak(text, words, i) ? LineBreak::Good : LineBreak::Poor;
        }
    }
    return breaks;
}

}  // namespace brimhold
