#include "engine/engine.h"
#include "shell/env.h"
#include "shell/popups/popups.h"
#include "standin/area.h"
#include "tests/home/home_test.h"
#include "texts/ctf_battle.h"

namespace brimhold::home {
namespace {

constexpr auto kReviewPath = "/game/item/reviewReward";

using TownTest = HomeTest;

TEST_F(TownTest, BuildingsOpenWithTheirChapters) {
    struct Case {
        std::string building;
        int opensAt;
        TextId refusal;
        std::string page;
    };
    // A building is tried one chapter too early and again at its own chapter. The arena, for
    // instance, refuses at 2 and opens its page at 3.
    for (const auto& [building, opensAt, refusal, page] :
         {Case{"herohall", 2, words::kHeroHallLocked[1], "heroTempleSetting2"},
          Case{"arena", 3, words::kArenaLocked[1], "arena"},
          Case{"herotower", 6, words::kHeroTowerLocked[1], "heroTower"},
          Case{"dragon_hall", 8, words::kDragonHallLocked, "petPosition"}}) {
        SCOPED_TRACE(building);
        openChapters(opensAt - 1);
        comeHome();
        EXPECT_TRUE(driver().showsNode("lock_" + building));
        EXPECT_FALSE(driver().showsNode("name_" + building));
        driver().tap(building);
        waitFor(refusal);
        driver().back();

        openChapters(opensAt);
        comeHome();
        EXPECT_FALSE(driver().showsNode("lock_" + building));
        EXPECT_TRUE(driver().showsNode("name_" + building));
        driver().tap(building);
        driver().waitPage(page);
        driver().settle();
    }
}

// Follows one show from start to end: touches are held off at 3.6 seconds, the announcement is up
// by 4.2, and the building's name appears once that is closed. The review question comes next, and
// accepting it pays 50 rubies.
TEST_F(TownTest, AnUnlockHoldsOffTouchesAndEndsInTheReviewReward) {
    const int rubies = player().p_ruby;
    comeHome({.news = {.openChapterNum = 6}});
    EXPECT_TRUE(driver().showsNode("name_arena"));
    EXPECT_TRUE(driver().showsNode("lock_dragon_hall"));
    // Pressed while the show runs, back must not raise a question of its own, which the count of
    // confirmations below checks.
    driver().back();
    driver().wait(3600);
    EXPECT_FALSE(driver().canTap("forge"));
    EXPECT_FALSE(driver().canTap("top_gold"));
    EXPECT_EQ(game().popups.confirmCount(), 0);
    driver().wait(600);
    EXPECT_TRUE(shows(words::kHeroTowerOpened));
    EXPECT_FALSE(driver().showsNode("name_herotower"));

    driver().back();
    EXPECT_TRUE(driver().showsNode("name_herotower"));
    EXPECT_FALSE(driver().canTap("top_gold")) << "the question would land on the shop";
    play("wait text \"review\"\ntap button_ok\nwait text \"Thank you\"\ntap button_ok");
    EXPECT_EQ(player().p_ruby, rubies + 50);
    EXPECT_THAT(engine().device.openedUrls(), testing::ElementsAre(testing::EndsWith("/review")));

    play("tap forge\nwait page forgeSetting\nback\nwait page base");
    EXPECT_FALSE(driver().showsNode("unlock_show")) << "it plays once";
    // A second unlock brings its announcement but no review question, because the reward has
    // already been given.
    comeHome({.news = {.openChapterNum = 3}});
    play("wait text \"Arena is open\"\ntap button_ok\nwait 2000");
    EXPECT_FALSE(game().popups.isOpen()) << "the reward is taken";
}

TEST_F(TownTest, ADeclinedOrRefusedReviewGivesNothing) {
    comeHome({.news = {.openChapterNum = 3}});
    play("wait text \"Arena is open\"\ntap button_ok\nwait text \"review\"\nback");
    EXPECT_EQ(server().requestCount(kReviewPath), 0);

    // Declining above sent no request, so this refusal meets the first one, sent when the player
    // accepts.
    server().spoil(kReviewPath, standin::Spoil::Refuse);
    comeHome({.news = {.openChapterNum = 6}});
    play("wait text \"Tower is open\"\ntap button_ok\nwait text \"review\"\ntap button_ok");
    driver().settle();
    EXPECT_TRUE(game().popups.isOpen());
    EXPECT_FALSE(player().review_yn);
    // The review page is opened after the server has agreed, so a refusal must leave the list of
    // opened addresses empty.
    EXPECT_TRUE(engine().device.openedUrls().empty());
}

TEST_F(TownTest, AnUnlockEndsWithItsPage) {
    comeHome({.news = {.openChapterNum = 2}});
    EXPECT_FALSE(driver().showsNode("employNew"));
    play("wait text \"Heroes is open\"\ntap button_ok\nwait 1100");
    EXPECT_TRUE(driver().canTap("forge"));

    comeHome({.news = {.openChapterNum = 8}});
    // Leaves one second into the show. Six more seconds go well past the moment the announcement
    // would come, so neither a late popup nor the hold on touches may follow the player to the
    // next page.
    play("wait 1000\nopen strongHoldBase\nwait 6000");
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_TRUE(driver().canTap("keeper"));
}

// Two regions are tried in turn, so an icon with one fixed target would fail.
TEST_F(TownTest, TheMapIconLeadsToTheRegionSeenLast) {
    game().env.mapMoveFlag = MapRegion::Desert;
    play("tap world_map\nwait page map_desert");
    comeHome();
    game().env.mapMoveFlag = MapRegion::Lorvan;
    play("tap world_map\nwait page map_lorvan");
}

TEST_F(TownTest, TheWorldBossLeavesWhenItsHoursEnd) {
    // By a clock that is nine hours ahead of UTC.
    constexpr ServerSeconds kDay = 24 * 3600;
    // Closing at 23:59 on the clock nine hours ahead means 14:59 UTC, which is 15 hours less 60
    // seconds.
    constexpr ServerSeconds kClosing = 15 * 3600 - 60;
    // Moves to the next UTC day, so that time cannot run backwards, and stops 40 seconds before
    // closing. The wait of 50 seconds below then ends ten seconds after it.
    server().setTime((now() / kDay + 1) * kDay + kClosing - 40);
    // The boss is given hours for the whole day before the restart, so that the new login meets
    // both the changed reply and the changed clock.
    server().rewrite("/game/main/varn_init_new", [](Json& reply) {
        reply.set(
            "world_time",
            Json::list({Json::object(
                {{"w_idx", 1}, {"open_h", 0}, {"open_m", 0}, {"close_h", 23}, {"close_m", 59}})}));
    });
    play("restart\nlogin");
    EXPECT_TRUE(driver().showsNode("world_boss"));
    driver().wait(50'000);
    EXPECT_FALSE(driver().showsNode("world_boss"));
}

TEST_F(TownTest, ARaidLeadsBackToItsListOnce) {
    comeHome({.news = {.raidResult = route::RaidResult{}}});
    play("wait page raidList\nback\nwait page base");
    // Goes out and comes home once more. If the raid result were still waiting, this return would
    // lead to the raid list again.
    play("tap missions\nwait page dayMision\nback\nwait 1000");
    EXPECT_EQ(driver().page(), "base");
}

TEST_F(TownTest, MarksAndPointsFollowThePlayerWhenAnOverlayCloses) {
    change([](Personal& personal) {
        personal.mailCount = 12;
        personal.achConut = 1;
        personal.chkMission = true;
        personal.p_f_point = 12345;
    });
    visitAnOverlay();
    EXPECT_THAT(driver().textOf("mail_badge"), testing::HasSubstr("12"));
    EXPECT_EQ(driver().textOf("honor"), "12,345");
    EXPECT_TRUE(driver().showsNode("achNew"));

    change([](Personal& personal) {
        personal.mailCount = personal.achConut = 0;
        personal.chkMission = false;
    });
    // The values change while the town page stands, and closing an overlay is what makes it read
    // them again.
    visitAnOverlay();
    EXPECT_FALSE(driver().showsNode("mail_badge"));
    EXPECT_FALSE(driver().showsNode("achNew"));
    EXPECT_TRUE(driver().showsNode("dayNew")) << "it stays for the visit";
}

// The ends are staggered by seconds. After about six, the experience buff and Fair are over while
// Feast still runs, and after about twelve Feast is over too.
TEST_F(TownTest, BuffsAndEventsRunOutOneByOne) {
    const ServerSeconds t = now();
    change([t](Personal& personal) {
        personal.p_exp_buff = t + 4;
        personal.p_gold_buff = t + 3600;
        personal.p_skip_buff = 0;
        personal.event = {{t, t + 4, "Fair"}, {t, t + 10, "Feast"}, {t + 5, t + 99, "Later"}};
    });
    comeHome();
    driver().wait(1100);
    EXPECT_TRUE(driver().showsNode("exp_buff"));
    EXPECT_FALSE(driver().showsNode("skip_buff"));
    EXPECT_EQ(driver().textOf("event_messages"), "Fair, Feast");

    driver().wait(5000);
    EXPECT_FALSE(driver().showsNode("exp_buff"));
    // About 3,594 of the 3,600 seconds remain, which is 59 minutes and some seconds.
    EXPECT_THAT(driver().textOf("gold_buff"), testing::StartsWith("59"));
    EXPECT_EQ(driver().textOf("event_messages"), "Feast");
    driver().wait(6000);
    visitAnOverlay();
    // Later began at t + 5 and runs until t + 99, yet the bar stays away: an event that had not
    // begun on arrival is not taken up during the visit.
    EXPECT_FALSE(driver().showsNode("bar_top_event"));
}

class WarEntryTest : public HomeTest {
protected:
    static constexpr auto kWarPath = "/game/conquer";
    static constexpr auto kJoinPath = "/game/conquer/join";

    // Taps an icon that players do not see, so it is made visible by hand first. Settling
    // afterwards lets the request and its answer finish before the test looks.
    void tapTheHiddenIcon(int lastChapter) {
        change([=](Personal& personal) { personal.last_chapter = lastChapter; });
        engine().stage.find("war")->visible = true;
        driver().tap("war");
        driver().settle();
    }

    void answerWith(int remainTime) {
        // The time is captured by value, because the rewrite runs on a later request, when this
        // call has long returned.
        server().rewrite(kWarPath, [remainTime](Json& reply) {
            reply = Json::object({{"error", false}, {"remain_time", remainTime}});
        });
    }
};

TEST_F(WarEntryTest, ItIsHiddenAndTurnsAwayTheEarlyAndTheLate) {
    EXPECT_FALSE(driver().showsNode("war"));
    tapTheHiddenIcon(18);
    EXPECT_TRUE(shows(words::kWarChapter));
    // Chapter 18 is turned away without asking the server. From 19 on, the server's remaining time
    // decides, and 0 means the season is over.
    EXPECT_EQ(server().requestCount(kWarPath), 0);
    driver().back();

    answerWith(0);
    tapTheHiddenIcon(19);
    EXPECT_TRUE(shows(words::kWarSeasonOver));
}

TEST_F(WarEntryTest, TheTimeLeftToFoundACastleRunsOut) {
    answerWith(100);
    tapTheHiddenIcon(19);
    driver().waitNode("found_castle/time_left");
    const std::string atFirst = driver().textOf("found_castle/time_left");
    driver().wait(5000);
    EXPECT_NE(driver().textOf("found_castle/time_left"), atFirst);
    // Together with the five seconds above this makes the full 100 that the server gave.
    driver().wait(95'000);
    waitFor(text::ctf_battle::kSeasonOver);
    play("tap button_ok\nwait no node found_castle");
}

TEST_F(WarEntryTest, ARefusalIsShownAndLeadsBackHome) {
    server().spoil(kWarPath, standin::Spoil::Refuse);
    tapTheHiddenIcon(19);
    EXPECT_TRUE(game().popups.isOpen());
    EXPECT_FALSE(shows(words::kWarSeasonOver));
    driver().back();

    // The refusal was used up by the first request, so the second tap gets this answer and reaches
    // the castle dialog. Now the request to join is the one refused.
    answerWith(3600);
    server().spoil(kJoinPath, standin::Spoil::Refuse);
    tapTheHiddenIcon(19);
    play("tap make_castle\ntap button_ok\nwait no node found_castle");
    EXPECT_EQ(driver().page(), "base");
    EXPECT_TRUE(driver().showsNode("top_bar"));
}

}  // namespace
}  // namespace brimhold::home
