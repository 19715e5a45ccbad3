// The balance of the story: a sensible player wins most stages at the first try, but not all.
#include <gmock/gmock.h>

#include "core/log.h"
#include "data/specs/story_rules.h"
#include "tools/playthrough/story_player.h"

namespace brimhold::playthrough {
namespace {

TEST(StoryBalance, ASensiblePlayerWinsMostStagesAtTheFirstTryButNotAll) {
    const std::set<int> oneOfEachRegion{10, 16, 20};
    log::setLevel(log::Level::Warn);
    drive::Driver driver({.account = standin::AccountKind::New});
    StoryPlayer player(driver, {.foughtChapters = oneOfEachRegion});
    // The set is sorted, so its last element is the highest chapter and the story is played as far
    // as that.
    player.play(*oneOfEachRegion.rbegin(), 20);

    std::map<int, int> won;
    for (const Fight& fight : player.fights()) {
        // Adds 1 for a win and 0 for a defeat. A chapter without fights reads as 0 below and fails
        // the lower bound.
        won[fight.chapter] += int{fight.won};
    }
    int wonInAll = 0;
    for (const int chapter : oneOfEachRegion) {
        EXPECT_GE(won[chapter], 8) << chapter;
        wonInAll += won[chapter];
    }
    // Some fight must be lost, or the story would be too easy.
    EXPECT_LT(wonInAll, std::ssize(player.fights()));
}

int defeatsInFirstThreeChapters(std::set<std::string> without) {
    drive::Driver driver({.account = standin::AccountKind::New});
    StoryPlayer player(driver, {.without = std::move(without)});
    player.play(3, 20);
    // Only lost fights of the Stage kind count; other kinds are left out.
    return static_cast<int>(std::ranges::count_if(player.fights(), [](const Fight& fight) {
        return fight.kind == Fight::Kind::Stage && !fight.won;
    }));
}

TEST(StoryBalance, TheFirstChaptersAskForTheGearThatTheGuideHandsOut) {
    log::setLevel(log::Level::Warn);
    // The run with all habits sets the measure: if it loses 3 fights, the run without gear must
    // lose at least 4.
    const int defeats = defeatsInFirstThreeChapters({});
    EXPECT_LE(defeats, 5);
    EXPECT_GT(defeatsInFirstThreeChapters({"gear"}), defeats);
}

// Of the bosses that end chapters 20 and 21.
int bossesThatAVeteranBeats(std::set<std::string> without) {
    const std::set<int> nextChapters{20, 21};
    drive::Driver driver({.account = standin::AccountKind::Veteran});
    StoryPlayer player(driver, {.without = std::move(without), .foughtChapters = nextChapters});
    player.play(*nextChapters.rbegin(), 20);
    // Only the last stage of a chapter counts, so the highest result here is one win for each of
    // the two chapters.
    return static_cast<int>(std::ranges::count_if(player.fights(), [](const Fight& fight) {
        return fight.stage == kStagesInChapter && fight.won;
    }));
}

TEST(StoryBalance, AVeteranComesThroughOnlyIfHisPartyGrows) {
    log::setLevel(log::Level::Warn);
    const std::vector<std::string> habits = Upkeep::habitNames();
    // The two runs bracket the rule: with no upkeep at all neither boss falls, while going without
    // hiring alone still beats both.
    EXPECT_EQ(bossesThatAVeteranBeats({habits.begin(), habits.end()}), 0);
    EXPECT_EQ(bossesThatAVeteranBeats({"hiring"}), 2);
}

}  // namespace
}  // namespace brimhold::playthrough
