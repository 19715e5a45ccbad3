/*
 * Tests two sources of rewards on the home page: the daily attendance board and the box bought
 * with fight points. For attendance, the server's clock moves on a day, the client is told that a
 * claim is due, and the page is built anew, which sends the claim. The board must also take its
 * turn behind notices, guide and news. The box tests set the points on both sides, then dictate
 * the reward in the reply.
 */
#include "core/text/text.h"
#include "data/store/local_store.h"
#include "shell/env.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/tutorial.h"
#include "standin/area.h"
#include "tests/home/home_test.h"

namespace brimhold::home {
namespace {

using testing::HasSubstr;

constexpr auto kWeekPath = "/game/event/attendance";
constexpr auto kMonthPath = "/game/event/attendance2";
constexpr auto kLegendPath = "/game/arena/legend_box_new";

class AttendanceTest : public HomeTest {
protected:
    // The clock and the flag must be set before the page is built, because the claim is made as it
    // opens. Settling at the end lets the reply arrive before a test looks at the board.
    void comeBackTomorrow() {
        server().advanceTime(24 * 3600);
        change([](Personal& personal) { personal.chkDaily = true; });
        comeHome();
        driver().settle();
    }

    // Needs a stored calendar, since value() throws without one.
    int storedDay() { return game().data.progress.getDailyEvent().value()["day"].asInt(); }
};

TEST_F(AttendanceTest, TheStoredMonthServesWhileItIsCurrent) {
    const int mail = player().mailCount;
    EXPECT_EQ(storedDay(), 12);
    comeBackTomorrow();
    EXPECT_THAT(server().lastRequest(kMonthPath), HasSubstr("n_date="));
    EXPECT_TRUE(driver().showsNode("day_12/claimed"));
    EXPECT_TRUE(driver().showsNode("day_13/today"));
    // The board has moved on to day 13, while the stored month keeps the day with which it
    // arrived.
    EXPECT_EQ(storedDay(), 12);
    // Friends have sent BP, too.
    EXPECT_GT(player().mailCount, mail + 1);
    EXPECT_THAT(driver().textOf("mail_badge"), HasSubstr(std::to_string(player().mailCount)));

    play("tap close_attendance\nwait no node attendance");
    comeHome();
    // One claim at login and one on the next day; coming home again on the same day adds none.
    EXPECT_EQ(server().requestCount(kMonthPath), 2) << "one claim a day";
}

TEST_F(AttendanceTest, ANewMonthReplacesItWithItsGapsAndLargeAmounts) {
    server().rewrite(kMonthPath, [](Json& reply) {
        // Types 0 and 9 show nothing on the board, but their days keep their places, so the fourth
        // reward still appears as day 4.
        for (const int type : {1, 0, 9, 4}) {
            reply.edit("reward").push(
                Json::object({{"e_reward_type_1", type}, {"e_reward_amount_1", 1234567}}));
        }
        // Day 40 lies beyond the four rewards: the fourth counts as claimed, and no reward is
        // announced for today.
        reply.set("day", 40).set("day_spec_ver", "next");
    });
    comeBackTomorrow();
    EXPECT_THAT(driver().textOf("day_1"), HasSubstr("1,234,567"));
    EXPECT_FALSE(driver().showsNode("day_2"));
    EXPECT_FALSE(driver().showsNode("day_3"));
    EXPECT_TRUE(driver().showsNode("day_4/claimed"));
    EXPECT_FALSE(driver().showsText("is yours"));
    EXPECT_EQ(storedDay(), 40);
}

TEST_F(AttendanceTest, AThirtyFirstDayStaysOnTheBoard) {
    server().rewrite(kMonthPath, [](Json& reply) {
        for (int day = 1; day <= 31; ++day) {
            reply.edit("reward").push(Json::object({{"e_reward_type_1", 7}}));
        }
    });
    comeBackTomorrow();
    // The last day must end above the lower edge of the panel.
    EXPECT_LT(driver().find("day_31")->contentBounds().bottom,
              driver().find("popup_boss_record")->contentBounds().bottom);
}

TEST_F(AttendanceTest, ARefusedClaimStaysDueAndAMissingCalendarShowsNoBoard) {
    const int mail = player().mailCount;
    server().spoil(kMonthPath, standin::Spoil::Refuse);
    comeBackTomorrow();
    EXPECT_TRUE(game().popups.isOpen());
    EXPECT_FALSE(driver().showsNode("attendance"));
    // The flag stays set after a refusal, so the claim is still due.
    EXPECT_TRUE(player().chkDaily);
    driver().back();

    // Without a stored calendar and with a reply that brings only the day, there is nothing to
    // draw. The claim still counts as done, which clears the flag.
    game().data.progress.setDailyEvent(Json::object());
    server().rewrite(kMonthPath, [](Json& reply) { reply = Json::object({{"day", 3}}); });
    comeBackTomorrow();
    EXPECT_FALSE(driver().showsNode("attendance"));
    EXPECT_FALSE(player().chkDaily);
    EXPECT_EQ(player().mailCount, mail);
}

TEST_F(AttendanceTest, ItWaitsForTheNoticesAndTheGuide) {
    // Makes one step of the guide unfinished again, so that notice, guide and board are all
    // waiting at once.
    game().data.store().tutorial.update({{"t_num", 14}}, Json::object({{"t_done", false}}));
    game().env.ingameNotice = {.notiImg = {server().url() + "/notices/world_boss_en.jpg"}};
    comeBackTomorrow();
    const auto greetings = [this] {
        return std::tuple(driver().showsNode("notices"), game().tutorial.running(),
                          driver().showsNode("attendance"));
    };
    EXPECT_EQ(greetings(), std::tuple(true, false, false));
    // A trip to the market and back must not let the guide or the board slip ahead of the open
    // notice.
    play("tap top_gold\nwait page market\ntap button_close\nwait page base");
    EXPECT_EQ(greetings(), std::tuple(true, false, false));
    play("tap close_notice\nwait 1100");
    EXPECT_EQ(greetings(), std::tuple(false, true, false));
    // Three taps finish the guide, and only then may the board appear.
    play("tap tutorial_next\nwait 500\ntap tutorial_next\nwait 500\ntap tutorial_next\nwait 500");
    EXPECT_EQ(greetings(), std::tuple(false, false, true));
}

TEST_F(AttendanceTest, ItWaitsUntilABuildingHasOpenedAndTheReviewIsAnswered) {
    // Does the steps of comeBackTomorrow by hand, since the page has to be opened with news of a
    // chapter. The arena's message comes first, then the question about a review, then the board.
    change([](Personal& personal) { personal.chkDaily = true; });
    server().advanceTime(24 * 3600);
    comeHome({.news = {.openChapterNum = 3}});
    driver().waitText("Arena is open");
    EXPECT_FALSE(driver().showsNode("attendance"));
    play("tap button_ok\nwait text \"review\"");
    EXPECT_FALSE(driver().showsNode("attendance"));
    play("back\nwait node attendance");
}

TEST_F(AttendanceTest, TheLoginDataMayChooseTheWeek) {
    server().rewrite("/game/main/varn_init_new",
                     [](Json& reply) { reply.set("attendance30_use", false); });
    // The choice between week and month is part of the login data, so the client has to log in
    // again to receive it.
    play("restart\nlogin");
    comeBackTomorrow();
    // The new login on the same day has not claimed again; this is the claim of the next day.
    EXPECT_EQ(server().requestCount(kWeekPath), 1);
    EXPECT_TRUE(driver().showsNode("day_5/claimed"));
    EXPECT_TRUE(driver().showsNode("day_6/today"));
    EXPECT_FALSE(driver().showsNode("day_8"));
    play("tap ok\nwait no node attendance");
    EXPECT_FALSE(player().chkDaily);
}

class LegendBoxTest : public HomeTest {
protected:
    void openWith(int points) {
        server().withAccount([&](standin::Context& c) {
            c.account.spirit = points;
            // Copies the server's figures to the client, so both start from the same balance.
            game().data.player.personalSet(standin::personal(c));
        });
        driver().tap("firePointPlus");
    }

    void winItem(int id) {
        // Only the reward named in the reply is replaced; type 4 makes it an item.
        server().rewrite(kLegendPath, [id](Json& reply) {
            reply.set("reward", Json::object({{"type", 4}, {"index", id}, {"amount", 1}}));
        });
        play("tap exchange\nwait node reward_popup\nwait 300");
    }
};

TEST_F(LegendBoxTest, BoxesAreBoughtUntilThePointsRunOut) {
    // A box costs 200, so 600 points buy three: 400 are left after the first, both in the overlay
    // and in the header. The fourth attempt must fail without a request.
    openWith(600);
    winItem(702);
    EXPECT_TRUE(driver().showsNode("frame_orange"));
    EXPECT_TRUE(driver().showsText("Lv. "));
    driver().back();
    EXPECT_EQ(driver().textOf("fight_points"), "400");
    EXPECT_EQ(driver().textOf("firePoint"), "400");

    winItem(992);
    EXPECT_FALSE(driver().showsNode("frame_orange"));
    EXPECT_FALSE(driver().showsText("Lv. "));
    driver().tap("ok");
    // An unknown item must still give a popup that can be closed.
    winItem(-5);
    play("tap ok\ntap exchange");
    waitFor(words::kTooFewFightPoints);
    EXPECT_EQ(server().requestCount(kLegendPath), 3);
    // Whatever the rewritten replies named, the client's gold and number of items must match the
    // server's account.
    server().withAccount([this](standin::Context& c) {
        EXPECT_EQ(player().p_gold, c.account.gold);
        EXPECT_EQ(game().data.items.all().size(), c.account.items.size());
    });
}

TEST_F(LegendBoxTest, ARefusalOrAFullBagCostsNothing) {
    openWith(200);
    server().spoil(kLegendPath, standin::Spoil::Refuse);
    play("tap exchange\ntap button_ok");
    EXPECT_EQ(player().p_b_point, 200);

    // Space and points are both missing here, and the full bag is reported first. The request
    // count stays at the one that was refused.
    change([](Personal& personal) { personal.p_inventory = personal.p_b_point = 0; });
    driver().tap("exchange");
    waitFor(words::kBagIsFull);
    EXPECT_EQ(server().requestCount(kLegendPath), 1);
}

}  // namespace
}  // namespace brimhold::home
