/*
 * Plays the tutorial's mock battle, once led by the tutorial and once by calling the page's action
 * directly. Hero and monster arrive some time after the page opens, so each test waits for them
 * before it relies on positions. The tutorial finds its targets by name on this page.
 */
#include <gmock/gmock.h>

#include "data/player_data.h"
#include "engine/engine.h"
#include "legacy/screens/mock_battle_page.h"
#include "shell/tutorial/tutorial.h"
#include "tests/support/game_test.h"

namespace brimhold::legacy {
namespace {

using MockBattleTest = GameTest;

TEST_F(MockBattleTest, TheTutorialPointsAtItsPartsOnceTheMonsterIsThere) {
    start({.account = standin::AccountKind::New});
    login();
    // Steps 1 to 4 are marked as done so that the page opens on step 5, the one whose completion
    // is checked at the end.
    for (int step = 1; step < 5; ++step) {
        data().guidance.markStepDone(step);
    }
    driver().open("tutoBattleScene");
    EXPECT_FALSE(driver().showsNode("hero"));

    driver().waitText("There they are!");
    EXPECT_THAT(game().tutorial.findTarget("Hero_01"), testing::ElementsAre(Point(620, 250)));
    EXPECT_THAT(game().tutorial.findTarget("HeroSkill_01"), testing::ElementsAre(Point(100, 540)));
    EXPECT_EQ(game().tutorial.findTarget("Icon_Auto").size(), 1U);
    while (game().tutorial.running()) {
        driver().wait(1500);
        driver().tap("tutorial_next");
    }
    EXPECT_EQ(data().guidance.lastMainStepDone(), 5);
    EXPECT_EQ(driver().find("hero")->x, 620);
}

TEST_F(MockBattleTest, TheHeroSpringsUpToTheMonsterAndSwingsOnce) {
    login();
    driver().open("tutoBattleScene");
    auto& page = dynamic_cast<MockBattlePage&>(*engine().pages.page());
    page.goAction();  // Too early: nobody is there yet.
    driver().waitNode("hero");
    page.goAction();
    driver().waitNode("hero/P_W1_3");
    // The spring takes the hero from x 620 to 470.
    EXPECT_EQ(driver().find("hero")->position(), Point(470, 350));
    driver().wait(1000);
    EXPECT_TRUE(driver().showsNode("hero/P_W1_1"));
}

}  // namespace
}  // namespace brimhold::legacy
