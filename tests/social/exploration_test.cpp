/*
 * Tests explorations, in which a hero is sent to a place, stays away for two hours and brings back
 * a reward. The ordering rules are checked on plain data, the rest by playing through the page.
 * Tests bend the server's account before login, or spoil a reply, and then compare the page with
 * the client's own data.
 */
#include <gmock/gmock.h>

#include "data/player_data.h"
#include "shell/lifecycle/reminders.h"
#include "social/exploration/rules.h"
#include "standin/context.h"
#include "tests/support/game_test.h"

namespace brimhold::social {
namespace {

constexpr auto kCollect = "/game/inquiry/compensation_new";

TEST(ExplorationRules, FinishedPlacesComeFirstThenTheFreeOnesByLevel) {
    // At time 100, hero 3 at place 1 is just finished and hero 2 at place 5 has a second to go.
    // Places 1 and 4 count as visited through their m_user_index 11 and 14, but a finished
    // exploration outranks that.
    Explorations all{.heroes = {{.unit_idx = 1},
                                {.unit_idx = 2, .isinquiry = 5, .inquiry_finish = 101},
                                {.unit_idx = 3, .isinquiry = 1, .inquiry_finish = 100}},
                     .visited = {{11}, {14}}};
    for (int i = 1; i <= 5; ++i) {
        all.places.push_back({.m_idx = i, .m_user_index = 10 + i, .i_lv = i});
    }
    all.sort(100);
    std::vector<int> order;
    for (const Place& place : all.places) {
        order.push_back(place.m_idx);
    }
    // The finished place 1, the free ones from the highest level down (3, 2), then the busy 5 and
    // the visited 4. sort() orders the heroes as well, with the finished one in front.
    EXPECT_THAT(order, testing::ElementsAre(1, 3, 2, 5, 4));
    EXPECT_EQ(all.stateOf(all.places.back(), 100), PlaceState::Visited);
    EXPECT_EQ(all.heroes.front().unit_idx, 3);
    EXPECT_EQ(all.heroes.back().unit_idx, 1);
    EXPECT_EQ(explorationTime(7199), "1:59:59");
}

using ExplorationTest = GameTest;

TEST_F(ExplorationTest, ASentHeroIsAwayForTwoHoursAndARefusalSendsNobody) {
    play("login\nopen inquiry");
    const auto atHome = [this] { return heroesAtHome(game().data.heroes.all()).size(); };
    const std::size_t before = atHome();
    server().spoil("/game/inquiry/goInquiry", standin::Spoil::Refuse);
    play("tap cell_2/explore\ntap button_ok\nwait node confirm_popup\ntap button_ok");
    EXPECT_EQ(atHome(), before);

    // Two hours are 7200 seconds; ten seconds in, the page shows 1:59:50 and the reminder is due
    // in about 7190.
    play("tap cell_2/explore\ntap hero_choice/cell_2\ntap button_ok\nwait text \"1:59:50\"");
    EXPECT_EQ(atHome(), before - 1);
    EXPECT_NEAR(game().reminders.secondsUntil(Reminder::ExplorationDone), 7190, 1);
}

TEST_F(ExplorationTest, ACountdownEndsInARewardThatAnOverfullBagCannotTake) {
    server().withAccount([](standin::Context& c) {
        // Set before login, so that the page opens on a countdown with a minute left and a bag
        // that already holds too much.
        c.account.heroes.back().inquiry_finish = c.now + 60;
        c.account.p_inventory = 1;
    });
    play("login\nopen inquiry");
    EXPECT_FALSE(driver().showsNode("claim"));
    play("wait node claim\ntap claim\nwait text \"Your bag is full\"");
    // The client refuses by itself; the reward is never requested, so it is not lost.
    EXPECT_EQ(server().requestCount(kCollect), 0);
}

TEST_F(ExplorationTest, TheNextLevelTakesExactlyItsPrice) {
    // Exactly the price of one level: it must suffice, leave 0 and not pay for a second.
    server().withAccount([](standin::Context& c) { c.account.gold = 98'000; });
    play(
        "login\nopen inquiry\nwait 1000\ntap tab_2\ntap level_up\ntap confirm\nwait text \"LV.8\"");
    play("wait no node level_up_popup\ntap level_up\nwait text \"not have enough gold\"");
    EXPECT_EQ(game().data.player->p_gold, 0);
}

TEST_F(ExplorationTest, ARefusedListLeavesAWayOut) {
    login();
    server().spoil("/game/inquiry/friendList", standin::Spoil::Refuse);
    // After the error popup the page has no list, yet its close button must still lead back to the
    // base.
    play("open inquiry\ntap button_ok\ntap button_close\nwait page base");
}

}  // namespace
}  // namespace brimhold::social
