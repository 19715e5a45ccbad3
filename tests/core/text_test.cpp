#include "core/text/text.h"

#include <gmock/gmock.h>

#include <cmath>

#include "core/numbers.h"
#include "core/random.h"
#include "core/text/placeholders.h"
#include "core/text/utf8.h"

namespace brimhold {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Text, SplitDropsEmptyPiecesAndExplodeKeepsThem) {
    EXPECT_THAT(split(",a,,b;c", ",;"), ElementsAre("a", "b", "c"));
    EXPECT_THAT(split("1:2"), ElementsAre("1", "2"));
    EXPECT_THAT(split(""), IsEmpty());
    EXPECT_THAT(explode(",", "a,,b,"), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(explode("", "a"), IsEmpty());
    EXPECT_THAT(splitInts("1, 2,x,-3"), ElementsAre(1, 2, -3));
}

TEST(Text, GroupsTheDigitsOfTheWholePart) {
    const std::pair<double, const char*> cases[] = {
        {999, "999"},        {-999, "-999"},     {-1234, "-1,234"},
        {1234.5, "1,234.5"}, {1e6, "1,000,000"}, {1e15, "1,000,000,000,000,000"}};
    for (const auto& [number, text] : cases) {
        EXPECT_EQ(numberFormat(number), text);
    }
    EXPECT_EQ(numberFormat("12345.67891"), "12,345.67891");
    EXPECT_EQ(numberFormat("-"), "-");
}

TEST(Text, FormEncodingLetsOnlyLettersAndDigitsThrough) {
    EXPECT_EQ(urlencode("a b\né&=+_"), "a+b%0D%0A%C3%A9%26%3D%2B%5F");
    EXPECT_EQ(urldecode("a+b%0D%0A%c3%A9%2B"), "a b\né+");
    EXPECT_EQ(urldecode("100%zz%-1%4"), "100%zz%-1%4");
}

TEST(Placeholders, AreFilledAsInC) {
    EXPECT_EQ(fillText("%s: %02d:%02d", "left", 7, 30), "left: 07:30");
    EXPECT_EQ(fillText("%.1f%% [%4d] [%-4d] [%+d] [%04d]", 12.34, 5, 5, 5, -5),
              "12.3% [   5] [5   ] [+5] [-005]");
}

TEST(Placeholders, SurviveAnyTextAndAnyValue) {
    EXPECT_EQ(fillText("%d %s %d", "1,200", 2.5, 3.9), "1,200 2.5 3");
    EXPECT_EQ(fillText("%n %999999999d 50% off 100%", 1), "%n %999999999d 50% off 100%");
    EXPECT_EQ(fillText("%s and %s", "%s"), "%s and ");
}

TEST(Utf8, CountsLettersAndNeverCutsOne) {
    EXPECT_EQ(utf8::length("a영😀"), 3U);
    EXPECT_EQ(utf8::prefix("영웅들", 2), "영웅");
    EXPECT_EQ(utf8::repaired("a\xFFz\xEC\x98"), "a\uFFFDz\uFFFD");
}

TEST(Numbers, ParseOnlyWhatIsWhollyAFiniteNumber) {
    EXPECT_EQ(parseNumber(" +1.5e2\n"), 150);
    for (const char* text : {"", "12abc", "nan", "inf", "1e999", "+-1", "1 2"}) {
        EXPECT_FALSE(parseNumber(text)) << text;
    }
    EXPECT_EQ(parseInt64("90071992547409931"), 90071992547409931);
    EXPECT_EQ(parseInt("-7.9"), -7);
}

TEST(Numbers, ConvertAnyValueSafely) {
    EXPECT_EQ(toInt(1e300), kIntLimit);
    EXPECT_EQ(toInt(-HUGE_VAL), -kIntLimit);
    EXPECT_EQ(toInt(std::nan("")), 0);
    EXPECT_EQ(roundToInt(2.5), 3);
    EXPECT_EQ(roundToInt(-2.5), -2);
    EXPECT_EQ(numberText(0.1 + 0.2), "0.3");
    EXPECT_EQ(numberText(1e15), "1e+15");
}

// Recorded battles depend on this sequence, which is SplitMix64's published one for seed 0.
TEST(Random, GivesTheSameDrawsEverywhereAndKeepsToItsRange) {
    Random random(0);
    EXPECT_EQ(random.next(), 0xE220A8397B1DCDAFU);
    std::set<int> seen;
    for (int i = 0; i < 100; ++i) {
        seen.insert(random.between(-1, 1));
    }
    EXPECT_THAT(seen, ElementsAre(-1, 0, 1));
    EXPECT_EQ(random.between(5, 2), 5);
}

}  // namespace
}  // namespace brimhold
