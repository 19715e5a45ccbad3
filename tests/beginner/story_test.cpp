// The balance of the story: a sensible player wins most stages at the first try, but not all.
#include <gmock/gmock.h>

#include "core/log.h"
#include "tools/playthrough/story_player.h"

namespace brimhold::playthrough {
namespace {

TEST(StoryBalance, ASensiblePlayerWinsMostStagesAtTheFirstTryButNotAll) {
    const std::set<int> oneOfEachRegion{10, 16, 20};
    log::setLevel(log::Level::Warn);
    drive::Driver driver({.account = standin::AccountKind::New});
    StoryPlayer player(driver, {.foughtChapters = oneOfEachRegion});
    player.play(*oneOfEachRegion.rbegin(), 20);

    std::map<int, int> won;
    for (const Fight& fight : player.fights()) {
        won[fight.chapter] += int{fight.won};
    }
    int wonInAll = 0;
    for (const int chapter : oneOfEachRegion) {
        EXPECT_GE(won[chapter], 8) << chapter;
        wonInAll += won[chapter];
    }
    EXPECT_LT(wonInAll, std::ssize(player.fights()));
}

}  // namespace
}  // namespace brimhold::playthrough
