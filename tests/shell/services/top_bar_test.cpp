/*
 * Checks how points refill with time, how seconds become countdown text, and how the top bar shows
 * both and leads on to the shop. The first two parts call plain code with fixed numbers. The bar
 * tests run in a ShellTest game: they write the player's data through personalSet, let time pass
 * with the driver and read the labels that result.
 */
#include "core/numbers.h"
#include "shell/routes/shop.h"
#include "shell/time/time_forms.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

TEST(Points, GrowUpToTheMaximum) {
    struct Case {
        int stored;
        std::int64_t nextAt;
        int current;
        std::int64_t toFull;
    };
    // Now is 0 and a point takes 300. With nextAt at -100 one point has come and four more follow,
    // the last at -100 + 4 * 300 = 1100. A nextAt equal to now adds nothing yet, and stored points
    // above the maximum stay.
    const Case cases[] = {{5, -100, 6, 1100}, {5, -300, 7, 900}, {5, -3000, 10, 0}, {5, 0, 5, 1200},
                          {5, 100, 5, 1300},  {10, 100, 10, 0},  {12, -100, 12, 0}};
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        const Points points{
            .stored = each.stored, .maximum = 10, .nextAt = each.nextAt, .period = 300};
        EXPECT_EQ(points.current(0), each.current);
        EXPECT_EQ(points.secondsToFull(0), each.toFull);
    }
    EXPECT_EQ((Points{.stored = 1, .maximum = 5, .nextAt = -9, .period = 0}).current(0), 1);
    // The missing points times the period go far beyond 64 bits; the result stays at the limit
    // instead of wrapping.
    const Points absurd{.stored = -kIntLimit, .maximum = kIntLimit, .period = kInt64Limit};
    EXPECT_EQ(absurd.secondsToFull(0), kInt64Limit);
}

TEST(TimeForms, WriteCountdowns) {
    EXPECT_EQ(timeForm(59), "00:59");
    EXPECT_EQ(timeForm(3725), "62:05");
    EXPECT_EQ(timeForm(-4), "00:00");
    EXPECT_EQ(timeFormH(3599), "59 : 59");
    EXPECT_EQ(timeFormH(3600), "01 : 00 : 00");
    EXPECT_EQ(timeFormH(360000), "100 : 00 : 00");
    EXPECT_EQ(timeFormD(90061), (TimeParts{1, 1, 1, 1}));
}

using TopBarTest = ShellTest;

TEST_F(TopBarTest, CountsDownToEachPointAndStopsWhenFull) {
    game().topBar.topView(true);
    const auto withOneBar = game().layers.topBarLayer->numChildren();
    game().topBar.topView(true);
    EXPECT_EQ(game().layers.topBarLayer->numChildren(), withOneBar);
    game().data.player.personalSet([now = game().serverClock.t()](Personal& personal) {
        personal.p_ap_point = 8;
        personal.p_ap = 10;
        // The point due 2 seconds ago makes 9 of 8, and the next follows in 5 - 2 = 3 seconds.
        personal.ap_time = now - 2;
        personal.upApTime = 5;
        // BP above its maximum runs no timer, so the one on show is AP's.
        personal.p_bp_point = personal.p_bp + 2;
    });
    driver().wait(200);
    EXPECT_EQ(driver().textOf("top_ap_value"), "9 / 10");
    EXPECT_TRUE(driver().showsText("00:03"));
    EXPECT_EQ(getAp(game()), 9);

    // The countdown must go on after an overlay has covered the page and closed.
    game().navigation.openOverlay(route::Market{}, slideUp(300));
    driver().wait(100);
    driver().back();
    driver().wait(3500);
    EXPECT_EQ(driver().textOf("top_ap_value"), "10 / 10");
    EXPECT_FALSE(driver().showsNode("box_timer"));
}

TEST_F(TopBarTest, LeadsToTheShopsTabsAndIsGoneWhenHidden) {
    game().topBar.topView(true);
    for (const auto& [node, tab] : {std::pair{"top_bp", ShopTab::Points},
                                    {"top_gold_plus", ShopTab::Gold},
                                    {"top_ruby", ShopTab::Rubies}}) {
        driver().tap(node);
        driver().settle();
        EXPECT_EQ(game().navigation.current_scene().back().as<route::Market>().tabidx, tab);
    }
    game().topBar.topView(false);
    game().data.player.personalSet([](Personal& personal) { ++personal.p_ruby; });
    EXPECT_FALSE(driver().showsNode("top_bar"));
}

}  // namespace
}  // namespace brimhold
