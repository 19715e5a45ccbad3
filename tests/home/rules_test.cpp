/*
 * Checks the home screen's rules as plain functions: values go in, a verdict or a number comes
 * out, and no game is started. The cases lean on boundaries, such as the minute a window closes, a
 * price that just fits the purse, or a day far outside the week. Where a rule needs chance, a
 * seeded generator is passed in, so the run can be repeated.
 */
#include <gmock/gmock.h>

#include <ctime>
#include <limits>

#include "core/random.h"
#include "data/player/heroes.h"
#include "data/specs/unit_specs.h"
#include "home/rules/calendar.h"
#include "home/rules/flocks.h"
#include "home/rules/marks.h"
#include "home/rules/schedules.h"
#include "shell/build.h"
#include "shell/env.h"

namespace brimhold::home {
namespace {

TEST(WorldBossHours, TheLastOpenWindowWinsAndNoneCrossesMidnight) {
    const std::vector<WorldBossWindow> windows{
        {1, 12, 0, 13, 0}, {2, 12, 30, 12, 45}, {3, 23, 0, 1, 0}};
    // Turns a time on a clock nine hours ahead of UTC into seconds. Adding 24 keeps early hours
    // above zero: 0:30 becomes 15:30. Zero stands for no boss.
    const auto at = [&windows](int hour, int minute) {
        return openWorldBoss(windows, ((24 + hour - 9) * 60 + minute) * 60).value_or(0);
    };
    EXPECT_EQ(at(11, 59), 0);
    EXPECT_EQ(at(12, 0), 1);
    EXPECT_EQ(at(12, 30), 2);
    // The closing minute is already outside, so window 2 gives way to window 1, which lasts until
    // 13:00.
    EXPECT_EQ(at(12, 45), 1);
    EXPECT_EQ(at(13, 0), 0);
    EXPECT_EQ(at(23, 30), 0);
    EXPECT_EQ(at(0, 30), 0);
}

TEST(EventBannerRules, EachEditionHeedsItsOwnSwitch) {
    Env env;
    env.iosShowEvent = false;
    EXPECT_FALSE(showsEvents({.market = market::kIos}, env));
    EXPECT_TRUE(showsEvents({.market = market::kGoogle}, env));
    EXPECT_TRUE(showsEvents({.market = market::kNone}, env));
    EXPECT_FALSE(showsEvents({.market = market::kMessengerTStore}, env));
}

TEST(Marks, AHeroForHireIsReleasedUnownedAffordableAndEarned) {
    const Personal player{.p_gold = 100, .p_f_point = 10};
    const std::vector<Hero> heroes{{.u_idx = 1}};
    const std::vector<ChapterProgress> chapters{{1, 10}, {2, 9}};
    // Starts from a hero who can just be hired, as 100 gold and 10 points equal the price. An edit
    // then breaks one condition at a time.
    const auto marks = [&](const std::function<void(UnitSpec&)>& edit) {
        UnitSpec kind{.s_idx = 2,
                      .open_yn = true,
                      .s_open = HireRule::AfterChapter,
                      .s_term = 1,
                      .s_gold = 100,
                      .s_honor = 10};
        edit(kind);
        return canHireSomeone(player, {&kind, 1}, heroes, chapters);
    };
    EXPECT_TRUE(marks([](UnitSpec&) {}));
    EXPECT_FALSE(marks([](UnitSpec& kind) { kind.s_idx = 1; }));
    EXPECT_FALSE(marks([](UnitSpec& kind) { kind.open_yn = false; }));
    EXPECT_FALSE(marks([](UnitSpec& kind) { kind.s_term = 2; }));
    EXPECT_FALSE(marks([](UnitSpec& kind) { ++kind.s_gold; }));
    EXPECT_FALSE(marks([](UnitSpec& kind) { ++kind.s_honor; }));
}

TEST(Marks, TheFreeDrawReturnsAtLocalMidnight) {
    // The year counts from 1900, so 125 is 2025, and mktime reads the date in the machine's own
    // time zone.
    std::tm date{.tm_mday = 10, .tm_mon = 0, .tm_year = 125, .tm_isdst = -1};
    const ServerSeconds midnight = std::mktime(&date);
    EXPECT_TRUE(hasFreeDraw({.p_free_gacha_time = midnight}, midnight));
    // One second past midnight blocks the draw 23 hours later, so the date counts and not the
    // hours gone by.
    EXPECT_FALSE(hasFreeDraw({.p_free_gacha_time = midnight + 1}, midnight + 23 * 3600));
}

TEST(WeekRow, ScrollsToTodayAsFarAsItReaches) {
    const auto offset = [](std::size_t days, int today) {
        return weekScrollOffset({.days = std::vector<Reward>(days), .today = today});
    };
    EXPECT_EQ(offset(7, 1), 0);
    EXPECT_EQ(offset(7, 5), -26);
    // Two days lie before day 3, and 2 x 130 is 260. A row of seven stops at 26.
    EXPECT_EQ(offset(14, 3), -260);
    EXPECT_EQ(offset(3, 3), 0);
    EXPECT_EQ(offset(7, std::numeric_limits<int>::max()), -26);
    EXPECT_EQ(offset(7, std::numeric_limits<int>::min()), 0);
}

TEST(Flocks, FourRollsInTenSendBirdsFromOneSideToTheOther) {
    constexpr int kWidth = 1136;
    Random random(1);
    int flocks = 0;
    for (int roll = 0; roll < 1000; ++roll) {
        const std::vector<Flight> birds = rollFlock(random, kWidth);
        flocks += birds.empty() ? 0 : 1;
        EXPECT_THAT(birds.size(), testing::AnyOf(0, 1, 2, 3, 9));
        for (const Flight& bird : birds) {
            EXPECT_LT(std::min(bird.x, bird.movex), 0);
            EXPECT_GT(std::max(bird.x, bird.movex), kWidth);
            // A smaller y is higher up, so flights to the right must lower it.
            EXPECT_EQ(bird.movex > bird.x, bird.movey < bird.y) << "they climb to the right";
        }
    }
    EXPECT_NEAR(flocks, 400, 50);
}

}  // namespace
}  // namespace brimhold::home
