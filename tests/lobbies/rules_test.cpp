/*
 * Checks the rules of the story, the raids and the tower as plain functions and values, without
 * starting a game. Small hand-made lists go in and the results are compared directly, so no test
 * depends on another or on a server.
 */
#include <gmock/gmock.h>

#include "common/flows/raid_list.h"
#include "lobbies/story.h"
#include "lobbies/tower/tower.h"

namespace brimhold::lobbies {
namespace {

using testing::ElementsAre;

// Builds chapters 1 to count, with the flag set on those in fresh: opened(14, {14}) gives fourteen
// entries, the last one newly opened.
std::vector<OpenChapter> opened(int count, std::initializer_list<int> fresh = {}) {
    std::vector<OpenChapter> chapters;
    for (int chapter = 1; chapter <= count; ++chapter) {
        chapters.push_back({chapter, std::ranges::count(fresh, chapter) > 0});
    }
    return chapters;
}

TEST(Story, PagingGoesRoundAndNeverPassesTheLastChapter) {
    EXPECT_EQ(nextChapter(4, 5), 5);
    EXPECT_EQ(nextChapter(5, 5), 1);
    EXPECT_EQ(previousChapter(1, 5), 5);
    // With 24 chapters open, paging still turns at 23: next after 23 is 1, and before 1 comes 23.
    EXPECT_EQ(nextChapter(23, 24), 1);
    EXPECT_EQ(previousChapter(1, 24), 23);
}

TEST(Story, TheWayOutLeadsToARegionThatHasJustOpened) {
    EXPECT_EQ(regionAfter(13, opened(14, {14}), 23), MapRegion::Desert);
    // The same win without a fresh chapter leads to the mainland instead of the desert.
    EXPECT_EQ(regionAfter(13, opened(14), 23), MapRegion::Mainland);
    EXPECT_EQ(regionAfter(18, opened(19, {19}), 23), MapRegion::Lorvan);
    EXPECT_EQ(regionAfter(23, opened(24, {24}), 23), MapRegion::Lorvan);
    // Here the chapter just won is also the last argument, and then there is no region to go to,
    // even though 14 is fresh.
    EXPECT_EQ(regionAfter(13, opened(14, {14}), 13), std::nullopt);
    EXPECT_EQ(regionAfter(1, {}, 23), MapRegion::Mainland);
}

TEST(Story, ARegionShowsTheOpeningOfItsLatestChapterOnly) {
    // Chapter 14 is the latest fresh one but lies in the desert, so the mainland answers with 5.
    EXPECT_EQ(chapterToUnlock(MapRegion::Mainland, opened(14, {4, 5, 14})), 5);
    EXPECT_EQ(chapterToUnlock(MapRegion::Desert, opened(14, {4})), std::nullopt);
}

TEST(Raids, OwnFindsComeFirstAndStayAsSentInEveryOrder) {
    const auto raid = [](int r_uid, std::string finder, int level, double hp, ServerSeconds end) {
        return RaidBoss{.r_uid = r_uid,
                        .p_username = std::move(finder),
                        .b_lev = level,
                        .r_hp = hp,
                        .r_finish_time = end};
    };
    // Raids 2 and 4 belong to "me" and differ widely in level, HP and time, so any sorting among
    // them would show. The others are sorted behind them: with 250, 200 and 300 as end times,
    // MostTime gives 5, 1, 3.
    const std::vector raids{raid(1, "a", 20, 900, 250), raid(2, "me", 5, 5, 5),
                            raid(3, "b", 30, 100, 200), raid(4, "me", 99, 9999, 999),
                            raid(5, "c", 10, 500, 300)};
    const std::pair<RaidOrder, std::vector<std::int64_t>> cases[] = {
        {RaidOrder::AsSent, {2, 4, 1, 3, 5}},      {RaidOrder::MostTime, {2, 4, 5, 1, 3}},
        {RaidOrder::LeastTime, {2, 4, 3, 1, 5}},   {RaidOrder::HighestLevel, {2, 4, 3, 1, 5}},
        {RaidOrder::LowestLevel, {2, 4, 5, 1, 3}}, {RaidOrder::MostHp, {2, 4, 1, 5, 3}},
        {RaidOrder::LeastHp, {2, 4, 3, 5, 1}}};
    for (const auto& [order, expected] : cases) {
        std::vector<std::int64_t> ids;
        for (const RaidBoss& boss : ordered(raids, order, "me")) {
            ids.push_back(boss.r_uid);
        }
        EXPECT_EQ(ids, expected) << codeOf(order);
    }
}

TEST(Raids, TheHpBarStaysBetweenEmptyAndFull) {
    EXPECT_EQ((RaidBoss{.b_hp = 200, .r_hp = 0}.hpShare()), 0);
    EXPECT_EQ((RaidBoss{.b_hp = 200, .r_hp = 100}.hpShare()), 0.5F);
    // 900 of 200 is cut to a full bar, and a b_hp of 0 gives an empty one instead of a division by
    // zero.
    EXPECT_EQ((RaidBoss{.b_hp = 200, .r_hp = 900}.hpShare()), 1);
    EXPECT_EQ((RaidBoss{.b_hp = 0, .r_hp = 5}.hpShare()), 0);
}

TEST(TowerRules, CheckpointsOpenWithTheFloorsThatWereWon) {
    const Tower tower{.floor = 6, .highestCleared = 7, .finalFloor = 22};
    // Checkpoints lie five floors apart from 1. With 7 floors won, 6 is open and 11 is locked, and
    // 21 is not offered although the final floor is 22.
    EXPECT_THAT(tower.checkpoints(), ElementsAre(1, 6, 11, 16));
    EXPECT_FALSE(tower.isLocked(6));
    EXPECT_TRUE(tower.isLocked(11));
    EXPECT_EQ(tower.bestCheckpoint(), 1);
    EXPECT_FALSE(tower.hidesFloor(7));
    EXPECT_TRUE(tower.hidesFloor(8));
    EXPECT_FALSE(Tower{}.isLocked(1));
}

}  // namespace
}  // namespace brimhold::lobbies
