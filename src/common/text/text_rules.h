// What players may type as a nickname, a guild's name or a guild's notice. Every rule works on the
// bytes of UTF-8 text. The callers choose the message for each fault.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "common/text/word_filter.h"

namespace brimhold {

enum class TextFault { Empty, NotAllowed, LoneJamo, TooLong, BannedWord };

enum class ByteClass {
    HexDigit,
    Blank,
    Punctuation,
    High,  // 0x80 to 0xED: all letters up to U+DFFF, but no emoji or full-width forms
};

// The platform markets allow only listed characters and no lone Hangul consonants or vowels. The
// others refuse only one odd sequence of bytes.
struct TextRules {
    bool strict = false;
    int maxWeight = 12;  // an ASCII letter or digit weighs 1, a Hangul syllable 2
    bool strictAllowsEmpty = false;
    bool strictAllowsProse = false;               // blanks and punctuation
    std::span<const ByteClass> lenientRefuses{};  // these, next to each other
};

TextRules nicknameRules(bool platformMarket);
TextRules guildNameRules(bool platformMarket);
TextRules guildTextRules(bool platformMarket);

// Whether the text is no longer than the rules allow.
bool fits(std::string_view text, const TextRules& rules);

// The first fault in the order of the enum; nothing when the text may be sent.
std::optional<TextFault> validateText(std::string_view text, const TextRules& rules,
                                      const WordFilter& filter);

}  // namespace brimhold
