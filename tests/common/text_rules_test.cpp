/*
 * Runs sample texts through the rules for nicknames, guild names and guild notices, then tests the
 * word filter by itself. The samples go through one helper, which validates each text under both
 * variants of a rule set and compares the first fault found, or none.
 */
#include "common/text/text_rules.h"

#include <gtest/gtest.h>

namespace brimhold {
namespace {

using enum TextFault;

// The two results belong to the flag values true and false. The names are only a rough guide: "1가"
// as a guild notice passes the first and fails the second.
struct Case {
    std::string text;
    std::optional<TextFault> strict;
    std::optional<TextFault> lenient;
};

void check(TextRules (*rulesFor)(bool), const std::vector<Case>& cases) {
    // The list mixes line endings and has an empty line, which must not turn into a word that
    // every text contains.
    const WordFilter filter("dolt\r\n\r\nGM\n");
    for (const Case& sample : cases) {
        EXPECT_EQ(validateText(sample.text, rulesFor(true), filter), sample.strict) << sample.text;
        EXPECT_EQ(validateText(sample.text, rulesFor(false), filter), sample.lenient)
            << sample.text;
    }
}

TEST(TextRules, Nicknames) {
    // The limit is a weight of 12, where a Hangul syllable weighs 2 and a Latin letter or digit 1:
    // five syllables and "12" just fit, seven syllables weigh 14.
    check(nicknameRules, {
                             {"", Empty, Empty},
                             {"abcdefghijkl", {}, {}},
                             {"abcdefghijklm", TooLong, TooLong},
                             {"가나다라마바", {}, {}},
                             {"가나다라마바사", TooLong, TooLong},
                             {"가나다라마12", {}, {}},
                             {"Владислав", {}, {}},
                             {"ㅋㅋ", LoneJamo, {}},
                             {"ㅗ", {}, {}},
                             {"a_b", NotAllowed, {}},
                             {"a😀", NotAllowed, {}},
                             {"f\t.가", NotAllowed, NotAllowed},
                             {"g\t.가", NotAllowed, {}},
                             {"xDOLTx", BannedWord, BannedWord},
                             {"gm", BannedWord, BannedWord},
                         });
}

TEST(TextRules, GuildNamesAndNotices) {
    check(guildNameRules, {
                              {"", {}, Empty},
                              {"1 가", NotAllowed, NotAllowed},
                              {"1가", {}, {}},
                              {std::string(18, ' '), NotAllowed, {}},
                              {std::string(19, ' '), NotAllowed, TooLong},
                          });
    check(guildTextRules, {
                              {"1 가", {}, {}},
                              {"1가", {}, NotAllowed},
                              {std::string(80, '!'), {}, {}},
                              {std::string(81, '!'), TooLong, {}},
                          });
}

TEST(WordFilter, ComparesPlainTextAndMasksEachLetter) {
    // The dot is compared literally, and blanks inside a listed word are dropped, so "b ad" masks
    // "BADbad" in full. A Hangul letter becomes one star, not one per byte.
    const WordFilter filter("a.c\n바보\n \t\nb ad\n", WordFilter::kBlanks);
    EXPECT_FALSE(filter.forbids("abc"));
    EXPECT_EQ(filter.masked("A.C, 이 바보야, BADbad!"), "***, 이 **야, ******!");
    EXPECT_FALSE(WordFilter::load("/nowhere").forbids("bad"));
}

}  // namespace
}  // namespace brimhold
