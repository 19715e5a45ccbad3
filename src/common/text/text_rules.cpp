/*
 * Judges typed text against a set of rules and reports the first fault. Three factories build the
 * TextRules for each kind of text, and validateText takes the text through the checks in turn. The
 * strict flag picks the path: an allowed set of bytes when it is set, one refused sequence of
 * bytes when it is not.
 */
#include "common/text/text_rules.h"

#include <algorithm>
#include <array>

#include "core/text/utf8.h"

namespace brimhold {
namespace {

using enum ByteClass;

constexpr std::u32string_view kLoneJamo =
    U"ㄱㄴㄷㄹㅁㅂㅅㅇㅈㅊㅋㅌㅍㅎㄲㄸㅃㅆㅉㅏㅑㅓㅕㅜㅠㅡㅣㅔㅖㅐㅒㅚㅙㅘㅟㅞㅝㅢ";

// TextRules holds only a span onto these arrays, which live as long as the program, so rules can
// be copied freely.
constexpr std::array kNicknameSequence{HexDigit, Blank, Punctuation, High};
constexpr std::array kGuildNameSequence{HexDigit, Blank, High};
constexpr std::array kGuildTextSequence{HexDigit, High};
constexpr int kGuildTextWeight = 80;

// Weights are counted in thirds, so that nine two-byte letters weigh exactly 12.
constexpr int kFullWeight = 3;
constexpr int kLightWeight = 2;

bool isWithin(char byte, unsigned char first, unsigned char last) {
    // char may be signed, and bytes from 0x80 up would then compare as negative.
    const auto value = static_cast<unsigned char>(byte);
    return value >= first && value <= last;
}

bool isLetterOrDigit(char byte) {
    return isWithin(byte, '0', '9') || isWithin(byte, 'a', 'z') || isWithin(byte, 'A', 'Z');
}

bool belongsTo(char byte, ByteClass kind) {
    switch (kind) {
        case HexDigit:
            return isWithin(byte, '0', '9') || isWithin(byte, 'a', 'f') || isWithin(byte, 'A', 'F');
        case Blank:
            return byte == ' ' || isWithin(byte, '\t', '\r');
        case Punctuation:
            return isWithin(byte, '!', '~') && !isLetterOrDigit(byte);
        case High:
            return isWithin(byte, 0x80, 0xED);
    }
    return false;
}

bool holdsRefusedBytes(std::string_view text, const TextRules& rules) {
    if (!rules.strict) {
        const std::span<const ByteClass> refused = rules.lenientRefuses;
        // As a nickname "A !é" is refused, since it has a hex digit, a blank, punctuation and a
        // high byte in a row; "A!é" passes this test. An empty sequence would match at once, so
        // lenient rules need one.
        return std::search(text.begin(), text.end(), refused.begin(), refused.end(), belongsTo) !=
               text.end();
    }
    // An empty text passes here, which strictAllowsEmpty relies on.
    return !std::ranges::all_of(text, [&](char byte) {
        const bool prose = belongsTo(byte, Blank) || belongsTo(byte, Punctuation);
        return isLetterOrDigit(byte) || belongsTo(byte, High) || (prose && rules.strictAllowsProse);
    });
}

bool holdsLoneJamo(std::string_view text) {
    // Decoded first, so that whole characters are compared and not single bytes that other letters
    // share.
    return utf8::decode(text).find_first_of(kLoneJamo) != std::u32string::npos;
}

}  // namespace

TextRules nicknameRules(bool platformMarket) {
    return {.strict = platformMarket, .lenientRefuses = kNicknameSequence};
}

TextRules guildNameRules(bool platformMarket) {
    return {
        .strict = platformMarket, .strictAllowsEmpty = true, .lenientRefuses = kGuildNameSequence};
}

TextRules guildTextRules(bool platformMarket) {
    return {.strict = platformMarket,
            .maxWeight = kGuildTextWeight,
            .strictAllowsEmpty = true,
            .strictAllowsProse = true,
            .lenientRefuses = kGuildTextSequence};
}

bool fits(std::string_view text, const TextRules& rules) {
    int weight = 0;
    for (const char byte : text) {
        // A Hangul syllable has three high bytes and so weighs 6 thirds; six of them make 36, the
        // limit for a maxWeight of 12. A blank weighs a full 1 under strict rules, but two thirds
        // under lenient ones.
        const bool full = rules.strict ? !belongsTo(byte, High) : isLetterOrDigit(byte);
        weight += full ? kFullWeight : kLightWeight;
    }
    return weight <= rules.maxWeight * kFullWeight;
}

std::optional<TextFault> validateText(std::string_view text, const TextRules& rules,
                                      const WordFilter& filter) {
    // Lenient rules refuse an empty text even when strictAllowsEmpty is set.
    if (text.empty() && !(rules.strict && rules.strictAllowsEmpty)) {
        return TextFault::Empty;
    }
    if (holdsRefusedBytes(text, rules)) {
        return TextFault::NotAllowed;
    }
    if (rules.strict && holdsLoneJamo(text)) {
        return TextFault::LoneJamo;
    }
    if (!fits(text, rules)) {
        return TextFault::TooLong;
    }
    if (filter.forbids(text)) {
        return TextFault::BannedWord;
    }
    return std::nullopt;
}

}  // namespace brimhold
