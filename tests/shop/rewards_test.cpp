/*
 * Tests what the player is given rather than buys: mail gifts, achievements, daily missions and
 * the daily pass. The gift tests fill the mailbox, mostly through openWith, and then receive from
 * the page. The others prepare the account's counters or its pass and open the page concerned.
 * Replies are altered where a refusal, a second page or a missing pass is needed.
 */
#include "shell/time/server_clock.h"
#include "shop/pass_time.h"
#include "tests/shop/shop_test.h"
#include "texts/day_mission.h"

namespace brimhold::shop {
namespace {

using standin::Context;

constexpr auto kMailList = "/game/mail/";
constexpr auto kGetMail = "/game/mail/getMail_new";

class GiftBoxTest : public ShopTest {
protected:
    // The last of them is shown first.
    void openWith(const std::vector<standin::Goods>& gifts) {
        // Old mail is cleared first, so cell numbers and counts follow from the given gifts alone.
        change([&](Context& c) {
            c.account.mail.clear();
            for (const standin::Goods& gift : gifts) {
                sendMail(c, {.subject = "welcome", .gift = gift});
            }
        });
        driver().open("giftBox");
        driver().settle();
    }

    static constexpr standin::Goods kGold{RewardType::Gold, 1500};
    static constexpr standin::Goods kStones{RewardType::Item, 3, standin::kLuckyStone};
};

TEST_F(GiftBoxTest, MailIsReceivedOneByOneOrAllAtOnce) {
    openWith({kGold, kStones, kGold, kStones});
    // The last gift sent, the stones, is cell_1. Once it is taken the gold moves up, so the same
    // cell is tapped twice.
    play("tap cell_1/receive\nwait text \"Lucky Stone(3)\"");
    play("tap cell_1/receive\nwait text \"received 1,500 gold\"");
    EXPECT_EQ(driver().textOf("count"), "2 / 200");
    play("tap button_right_01\ntap receive_all\nwait text \"No gifts\"");
    EXPECT_EQ(server().requestCount(kMailList), 1) << "one page cannot be turned";
    EXPECT_EQ(player().mailCount, 0);
    expectAgreement();
}

// The local server has one page for all, but others have more.
TEST_F(GiftBoxTest, EmptyingTheLastPageShowsTheOneBefore) {
    server().rewrite(kMailList, [](Json& reply) { reply.set("total", 2); });
    // Receiving the one gift on page 2 returns that page empty, still with a total of 2, and the
    // box must turn to page 1 by itself.
    server().rewrite(kGetMail, [](Json& reply) {
        reply.edit("maillist").set("mail", Json::list()).set("page", 2).set("total", 2);
    });
    openWith(std::vector(11, kGold));
    play("tap button_right_02\nwait node page_2\ntap cell_1/receive\nwait node page_1");
    EXPECT_TRUE(driver().showsNode("cell_1"));
    EXPECT_EQ(driver().textOf("count"), "10 / 200");
}

TEST_F(GiftBoxTest, AFullBagKeepsItemsInTheBox) {
    change([](Context& c) { c.account.p_inventory = 1; });
    openWith({kGold, kGold, kStones});
    // The stones are refused before anything is sent. Then receive_all fetches the two gold gifts
    // and leaves 1 of 3, and the last try again sends nothing, which makes one request in all.
    play("tap cell_1/receive\nwait text \"bag is full\"\nback");
    play("tap receive_all\nwait text \"other gifts wait here\"\ntap button_ok");
    play("wait text \"1 / 200\"\ntap receive_all\nwait text \"bag is full\"");
    EXPECT_EQ(server().requestCount(kGetMail), 1);
}

TEST_F(GiftBoxTest, ItemsThatARefusalStillBringsAreKept) {
    // Only the error is added. The reply still carries the items and the emptied box, and both
    // must be taken over.
    server().rewrite(kGetMail, [](Json& reply) { reply.set("error", true).set("msg", "Partly"); });
    openWith({kStones});
    play("tap receive_all\nwait text \"Partly\"\nwait text \"0 / 200\"");
    expectAgreement();
}

TEST_F(GiftBoxTest, ReceivingAllKeepsItemsThatFollowAnAmount) {
    server().rewrite(kGetMail, [](Json& reply) {
        // A bare amount stands before the item, so reading must not stop at the first entry that
        // is no item.
        reply.set("getItem", Json::list({1500, reply["getItem"][0]}));
    });
    openWith({kStones});
    play("tap receive_all\nwait text \"No gifts\"");
    expectAgreement();
}

TEST_F(GiftBoxTest, ABountyShowsItsBossOnceTheArtHasCome) {
    change([](Context& c) {
        sendMail(c, {.subject = "welcome",
                     .gift = kGold,
                     .subject_type = 1,
                     .subject_img = "R_Demon_S.png"});
    });
    play("open giftBox\nwait node cell_1/R_Demon_S");
    EXPECT_TRUE(driver().missingContent().empty());
}

using RewardsTest = ShopTest;

TEST_F(RewardsTest, AnAchievementPaysOnceAndMovesOnToItsNextStep) {
    const Personal before = player();
    play(
        "open achievements\nserver refuse /game/main/achComplete\ntap cell_1/claim\ntap button_ok");
    // The refused claim pays nothing and leaves the button in place for the second try.
    EXPECT_EQ(player().p_gold, before.p_gold);
    play("tap cell_1/claim\nwait node reward_popup\nback");
    expectAgreement();
    EXPECT_GT(player().p_gold, before.p_gold);
    EXPECT_EQ(player().achConut, before.achConut - 1);
    EXPECT_EQ(server().requestCount("/game/main/achList"), 2);
    play("back\nwait page base");
}

TEST_F(RewardsTest, CraftingAndSettingAJewelAdvanceTheirAchievements) {
    // One short of both next steps. The gold that the craft costs reaches no new step.
    change([](Context& c) {
        c.account.deeds["ItemCrafted"] = 29;
        c.account.deeds["JewelSet"] = 9;
    });
    // The counts of 29 and 9 become 30 and 10, so two more achievements wait to be claimed.
    const int waiting = player().achConut;
    play(R"(open inventory2
            tap hero_list/cell_4
            tap item_grid/cell_2
            tap worn_card/socket_2
            tap set_jewel
            open itemCreate
            tap craft
            tap select
            tap button_ok
            wait node verdict_ready)");
    EXPECT_EQ(player().achConut, waiting + 2);
}

TEST_F(RewardsTest, AllMissionsUnlockTheLastRewardAndStartOverTheNextDay) {
    change([](Context& c) {
        for (const standin::Row& mission : c.tables["DailyMission"]) {
            c.account.deedsToday[mission.text("deed")] = 9;
        }
    });
    EXPECT_TRUE(player().chkMission);
    play("open dayMision\ntap cell_1/claim\nwait node reward_popup");
    // The taken mark appears only after the popup has been closed.
    EXPECT_FALSE(driver().showsNode("taken"));
    play("back\nwait node cell_1/taken");
    // The button claim_all must stay away until the seventh claim. Each drag of 60 scrolls the
    // next cell into reach.
    for (int number = 2; number <= 7; ++number) {
        EXPECT_FALSE(driver().showsNode("claim_all"));
        play("drag 300 480 300 420\ntap cell_" + std::to_string(number) + "/claim\ntap ok");
    }
    play("tap claim_all\ntap ok");
    EXPECT_FALSE(player().chkMission);
    expectAgreement();

    // A day later the claims no longer count: the page starts again at 0 of 7 and shows no mark.
    server().advanceTime(24 * 3600);
    play("open base\nopen dayMision\nwait text \"( 0 / 7 )\"");
    EXPECT_FALSE(driver().showsNode("taken"));
}

TEST_F(RewardsTest, ThePassPaysOnceADay) {
    const int rubies = player().p_ruby;
    play("open dayMision\ntap claim_pass\nwait no node claim_pass");
    EXPECT_EQ(player().p_ruby, rubies + 20);
    play("open base\nopen dayMision\nwait text \"Claimed\"");
    expectAgreement();
}

TEST_F(RewardsTest, APassThatIsBoughtMakesRoomForItsRow) {
    game().data.player.edit([](Personal& personal) { personal.is_month_reward = 0; });
    server().rewrite("/game/item/getMyDailyMission",
                     [](Json& reply) { reply.set("is_month_reward", 0); });
    play("open dayMision\nwait node cell_1");
    EXPECT_FALSE(driver().showsNode("pass/month_buy"));
    play("tap top_gold\nwait page market");
    // The flag changes while the shop covers the page. On return the page must add the row and
    // push the missions down, so that the two do not overlap.
    game().data.player.edit([](Personal& personal) { personal.is_month_reward = 1; });
    play("back\nwait node pass/month_buy");
    EXPECT_LE(driver().find("pass")->contentBounds().bottom,
              driver().find("cell_1")->contentBounds().top);
}

TEST_F(RewardsTest, APassThatHasRunOutOnTheServerIsOfferedForSale) {
    play("open dayMision\nwait node claim_pass");
    // The pass ends on the server alone, so the page still offers the claim and learns only from
    // the answer that it has to offer a new pass.
    server().withAccount([](Context& c) { c.account.p_month_buff = 0; });
    play("tap claim_pass\nwait text \"run out\"\nback\ntap buy_pass\nwait node open_tab_7");
}

TEST_F(RewardsTest, TheTimeLeftOfThePassIsNeverLessThanAnHour) {
    namespace words = text::day_mission;
    constexpr int kHour = 3600;
    // Hours are rounded down but not below 1: 600 seconds give 1h, 7199 still 1h, and 7200 give
    // 2h. Days are rounded down too, so 29 hours are 1d. When nothing is left the text is empty.
    const std::pair<int, std::string_view> cases[] = {{0, ""},
                                                      {600, "(1h left)"},
                                                      {2 * kHour - 1, "(1h left)"},
                                                      {2 * kHour, "(2h left)"},
                                                      {29 * kHour, "(1d left)"}};
    for (const auto& [seconds, expected] : cases) {
        const ServerSeconds end = game().serverClock.t() + seconds;
        game().data.player.edit([end](Personal& personal) { personal.p_month_buff = end; });
        EXPECT_EQ(passTimeLeft(game(), {words::kTimeHour, words::kRemainHour, words::kRemainDay}),
                  expected);
    }
}

}  // namespace
}  // namespace brimhold::shop
