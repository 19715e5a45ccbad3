/*
 * Checks the rules beneath the requests by calling game functions directly on a Context: undoing a
 * refused operation, stacking items, finding midnight, gaining experience, and building rivals and
 * monsters. Most of the work runs inside withAccount, which hands over the account and its state
 * and takes back the changes if a Refusal leaves it. The two tests of days also change the time
 * zone of the whole process and set it to UTC again at their end.
 */
#include "standin/game/battles/world_boss.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

// A piece of state known to this test alone, so that the undoing can be seen on stored state as
// well as on the account's own gold.
struct Counter {
    static constexpr auto kName = "counter";
    int value = 0;
    BRIMHOLD_FIELDS(value)
};

TEST_F(Beginner, ARefusalUndoesWhatCameBeforeIt) {
    server.withAccount([](Context& c) { c.state<Counter>().value = 1; });
    const auto gold = account().gold;
    const auto overspend = [](Context& c) {
        c.state<Counter>().value = 2;
        // This payment succeeds and the next one throws, so both the counter and the gold have
        // changed by the time the refusal comes.
        pay(c, {RewardType::Gold, 1});
        pay(c, {RewardType::Honor, 1});
    };
    EXPECT_THROW(server.withAccount(overspend), Refusal);
    EXPECT_EQ(account().gold, gold);
    server.withAccount([](Context& c) { EXPECT_EQ(c.state<Counter>().value, 1); });
}

TEST_F(Beginner, StacksFillUpAndTheReplyNamesWhatChanged) {
    server.withAccount([](Context& c) {
        grant(c, {RewardType::Item, 900, kLuckyStone});
        // 900 + 200 = 1100 stones fill one stack to its limit of 999 and leave 101 in a second.
        grant(c, {RewardType::Item, 200, kLuckyStone});
        const Json stacks = changedItems(c);
        ASSERT_EQ(stacks.size(), 2);
        EXPECT_EQ(stacks[0]["item_num"], 999);
        EXPECT_EQ(stacks[1]["item_num"], 101);
    });
    server.withAccount([](Context& c) {
        // 1100 - 1000 leaves 100, so one stack goes and the other remains. Paying 101 must then
        // fail; that refusal is caught inside the operation, which therefore still ends normally.
        pay(c, {RewardType::Item, 1000, kLuckyStone});
        EXPECT_EQ(deletedItems(c).size(), 1);
        EXPECT_EQ(changedItems(c)[0]["item_num"], 100);
        EXPECT_THROW(pay(c, {RewardType::Item, 101, kLuckyStone}), Refusal);
    });
}

void setZone(const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
}

TEST_F(Beginner, ADayEndsAtMidnightAlsoWhenTheClocksChange) {
    setZone("CET-1CEST,M3.5.0,M10.5.0/3");
    // Both times are 00:30 local time, on the last Sundays of March and October, when this zone
    // has days of 23 and 25 hours. Adding 24 hours to the day's start would give 01:00 of the next
    // day in spring and 23:00 of the same day in autumn.
    for (const ServerSeconds halfPastMidnight : {1'806'190'200, 1'824'935'400}) {
        server.setTime(halfPastMidnight);
        server.withAccount([](Context& c) {
            const ServerSeconds midnight = c.clock.dateOf(c.midnight());
            EXPECT_EQ(dayOf(midnight - 1), c.today());
            EXPECT_EQ(dayOf(midnight), c.today() + 1);
            EXPECT_TRUE(c.state<BossRace>().isOpen(c.clock.date));
        });
    }
    setZone("UTC");
}

TEST(Days, BeginWithTheirFirstSecondWhereTheClocksChangeAtMidnight) {
    // As in Santiago, Havana, the Azores, Beirut and Cairo.
    for (const char* zone : {"<-04>4<-03>,M9.1.6/24,M4.1.6/24", "CST5CDT,M3.2.0/0,M11.1.0/1",
                             "<-01>1<+00>,M3.5.0/0,M10.5.0/1", "EET-2EEST,M3.5.0/0,M10.5.0/0",
                             "EET-2EEST,M4.5.5/0,M10.5.4/24"}) {
        setZone(zone);
        const int first = dayOf(kNoon);
        for (int day = first; day < first + 3 * 365; ++day) {
            // Where clocks jump from 0:00 to 1:00 the day has no midnight and begins at 1:00.
            // Where they fall back from 1:00 to 0:00 midnight comes twice, and the first one
            // counts: the second before it must belong to the day before.
            const ServerSeconds start = startOfDay(day);
            EXPECT_EQ(dayOf(start), day) << zone;
            EXPECT_EQ(dayOf(start - 1), day - 1) << zone;
        }
    }
    setZone("UTC");
}

TEST_F(Beginner, ExperienceCarriesOverLevelsAndChaptersOpenOnce) {
    server.withAccount([](Context& c) {
        OwnedHero& hero = c.account.heroes.front();
        // 40 points lead to level 2 and 100 more to level 3, which leaves 7. The huge gain after
        // it reaches the top level, where no next goal is left and 0 is sent.
        gainExperience(c, hero, 40 + 100 + 7);
        EXPECT_EQ(hero.u_lev, 3);
        EXPECT_EQ(hero.u_exp, 7);
        gainExperience(c, hero, 1'000'000'000);
        EXPECT_EQ(wire(c, hero)["u_nextexp"], 0);

        EXPECT_THROW(clearStage(c, 1, 2), Refusal);
        for (int stage = 1; stage <= kStagesPerChapter; ++stage) {
            EXPECT_EQ(clearStage(c, 1, stage), stage == kStagesPerChapter);
        }
        EXPECT_FALSE(clearStage(c, 1, kStagesPerChapter));
        EXPECT_EQ(c.account.openChapters(), 2);
    });
}

TEST_F(Veteran, EveryComputerPlayerIsArmedAndAlwaysTheSame) {
    server.withAccount([](Context& c) {
        for (const ComputerPlayer& player : computerPlayers(c)) {
            const Account rival = computerAccount(c, player.p_idx);
            const auto weapons = std::ranges::count_if(
                rival.items, [](const OwnedItem& item) { return item.mindmg > 0; });
            EXPECT_EQ(weapons, kPartySize) << player.p_username;
        }
        EXPECT_EQ(toJson(computerAccount(c, kFirstComputerPlayer)),
                  toJson(computerAccount(c, kFirstComputerPlayer)));
        EXPECT_THROW(computerAccount(c, c.account.p_idx), Refusal);
    });
}

TEST_F(Beginner, EveryStageHasMonstersAndEachChapterIsHarderThanTheLast) {
    server.withAccount([](Context& c) {
        double lastThreat = 0;
        for (int chapter = 1; chapter <= c.tables["DungeonSet"].size(); ++chapter) {
            double threat = 0;
            for (int stage = 1; stage <= kStagesPerChapter; ++stage) {
                const Json monsters = stageMonsters(c, chapter, stage);
                const bool hasLeader = stage == kStagesPerChapter || (stage == 5 && chapter > 1);
                EXPECT_EQ(monsters.items().back()["c_round"], hasLeader ? 2 : 1);
                for (const Json& monster : monsters.items()) {
                    // HP times highest attack, summed over all monsters of the chapter's stages,
                    // stands for its difficulty.
                    threat += monster["s_hp"][1].asDouble() * monster["s_att_max"].asDouble();
                }
            }
            // From here on the monsters know two skills each, so their figures may start lower.
            if (chapter != 21) {
                EXPECT_GT(threat, lastThreat) << chapter;
            }
            // Also kept for chapter 21, so that chapter 22 is measured against it and not against
            // chapter 20.
            lastThreat = threat;
        }
    });
}

}  // namespace
}  // namespace brimhold::standin
