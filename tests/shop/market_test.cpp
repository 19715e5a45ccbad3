/*
 * Plays through the shop as a player would: a test opens a tab, runs a script of taps and waits,
 * and then compares labels, the player's holdings and the requests that reached the server. Tab
 * nodes are named tab_ with a number, which open takes from codeOf. The account is prepared with
 * change, and replies are altered with rewrite to bring about refusals, ending sales and broken
 * lists.
 */
#include <gmock/gmock.h>

#include "common/flows/offer_shop.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/shop.h"
#include "shell/time/server_clock.h"
#include "tests/shop/shop_test.h"

namespace brimhold::shop {
namespace {

using testing::HasSubstr;

constexpr auto kBuy = "/game/item/buyItemShop_new";
constexpr auto kDraw = "/game/item/gachaShop_new";
constexpr auto kFame = "/game/item/gachaShopFame";

class MarketTest : public ShopTest {
protected:
    void open(ShopTab tab) {
        openShop(game(), tab);
        driver().waitNode("open_tab_" + std::to_string(codeOf(tab)));
        driver().settle();
    }
};

TEST_F(MarketTest, EachListTabSellsForWhatItShows) {
    const Personal before = player();
    const int stones = game().data.items.itemNumCheck(standin::kLuckyStone);
    open(ShopTab::Points);
    // A refill that is not needed is turned down in the client, so no purchase reaches the server.
    play("tap buy\nwait text \"already full\"\nback");
    EXPECT_EQ(server().requestCount(kBuy), 0);

    change([](standin::Context& c) { c.account.ap.points = 3; });
    play("tap buy\ntap button_ok\nwait text \"Purchased\"\nback");
    EXPECT_TRUE(server().lastRequest(kBuy).starts_with("idx=1&ingbuff=0&pricenum=1&"));
    // The refill adds a whole maximum to the 3 points left; it does not stop at the maximum.
    EXPECT_EQ(player().p_ap_point, 3 + player().p_ap);

    const int tickets = game().data.items.itemNumCheck(standin::kSweepTicket);
    play("tap cell_6/box_take_item\ntap buy\ntap button_ok\nwait text \"Purchased\"\nback");
    EXPECT_EQ(game().data.items.itemNumCheck(standin::kSweepTicket), tickets + 10);

    play(
        "tap tab_6\ntap cell_2/box_take_item\ntap buy\ntap button_ok\nwait text "
        "\"Purchased\"\nback");
    EXPECT_EQ(player().p_gold, before.p_gold + 55'000);

    play("tap tab_5\ntap buy\ntap button_+5");
    // The quantity starts at 1, so +5 makes 6 stones at 10 rubies each.
    EXPECT_EQ(driver().textOf("total"), "60");
    play("tap button_buy\nwait text \"Purchased\"");
    EXPECT_FALSE(driver().showsNode("quantity_dialog"));
    EXPECT_EQ(game().data.items.itemNumCheck(standin::kLuckyStone), stones + 6);
    EXPECT_EQ(player().p_ruby, before.p_ruby - 20 - 18 - 50 - 60);
    expectAgreement();
}

TEST_F(MarketTest, TheRefillThatThePlayerNeedsIsChosenFirst) {
    change([](standin::Context& c) { c.account.bp.points = 0; });
    open(ShopTab::Points);
    EXPECT_EQ(driver().textOf("product_title"), "BP Refill");

    change([](standin::Context& c) { c.account.ap.points = 0; });
    // The product is chosen when the tab opens, hence the detour over tab_6. With both kinds
    // empty, AP comes before BP.
    play("tap tab_6\ntap tab_1");
    driver().settle();
    EXPECT_EQ(driver().textOf("product_title"), "AP Refill");
}

TEST_F(MarketTest, WhoComesForAnItemFindsItChosen) {
    constexpr int kCharcoal = 310;
    openShopAt(game(), ShopTab::Items, kCharcoal);
    driver().waitNode("open_tab_5");
    driver().settle();
    EXPECT_EQ(driver().textOf("product_title"), game().data.specs.itemInfo(kCharcoal)->name);
    EXPECT_TRUE(driver().canTap("frame_item")) << "the shelf has scrolled to it";
}

// A refusal may come with what the server has booked all the same.
constexpr auto kRefuseLate = [](Json& reply) { reply.set("error", true).set("msg", "Sold out"); };

TEST_F(MarketTest, ARefusedPurchaseKeepsTheDialogAndStoresWhatThePlayerHolds) {
    server().rewrite(kBuy, kRefuseLate);
    open(ShopTab::Items);
    play("tap buy\ntap button_+1\ntap button_buy\nwait text \"Sold out\"\nback");
    EXPECT_EQ(driver().textOf("quantity"), "2 / 999");
    expectAgreement();
}

TEST_F(MarketTest, AShortageLeadsToTheTabThatSellsTheCurrency) {
    change([](standin::Context& c) {
        c.account.ruby = 25;
        c.account.gold = c.account.friendship = 0;
    });
    // Each shortage names its currency, and button_ok then opens the tab that sells it: a lack of
    // gold leads to tab_6, a lack of rubies to tab_7.
    open(ShopTab::Honor);
    play("tap left/draw_1\ntap button_ok\nwait text \"enough friendship\"\nback");
    play(
        "tap tab_3\ntap left/draw_10\ntap button_ok\nwait text \"enough gold\"\ntap "
        "button_ok\nwait node open_tab_6");

    // The fame draw leaves too few rubies for the cheapest gold.
    play("tap tab_2\ntap right/draw_1\ntap roll_honor\nwait no node cover\nback");
    play("tap tab_6\ntap buy\nwait text \"enough rubies\"\ntap button_ok\nwait node open_tab_7");
    play("tap buy\nwait text \"not available on this device\"");
    // The fame draw goes to kFame and is not in this sum. What failed for lack of currency must
    // not have sent anything.
    EXPECT_EQ(server().requestCount(kBuy) + server().requestCount(kDraw), 0);
}

TEST_F(MarketTest, ASaleThatEndsOverTheQuestionIsAskedAboutAgain) {
    const auto openSale = [this](ShopTab tab) {
        // The end is worked out when the reply is made, so a newly fetched list has 20 seconds of
        // sale left, at 7 instead of 10.
        server().rewrite("/game/item/getShopList", [this, tab](Json& reply) {
            reply.edit(std::to_string(codeOf(tab)))
                .editItems()
                .front()
                .merge(Json::object({{"s_tag", 3},
                                     {"s_price", 10},
                                     {"s_sale_price", 7},
                                     {"s_dt_end", game().serverClock.t() + 20}}));
        });
        open(tab);
        EXPECT_EQ(driver().textOf("price"), "7");
        play("tap buy");
    };
    openSale(ShopTab::Items);
    // The dialog was opened at the sale price. Once the tag is gone, pressing buy must ask again,
    // with 2 * 10 = 20, and not purchase at once.
    play("tap button_+1\nwait no node tag_sale\ntap quantity_dialog/button_buy");
    EXPECT_THAT(driver().textOf("message"), HasSubstr("now 20."));
    play("back\nback\nback\nwait page base");

    openSale(ShopTab::Gold);
    // Here the question itself is open when the sale ends. The yes was meant for a price of 7 and
    // must not buy at 10, so only another yes, to the new price, sends the one request.
    play("wait no node tag_sale\ntap button_ok");
    EXPECT_THAT(driver().textOf("message"), HasSubstr("now 10."));
    EXPECT_EQ(driver().textOf("price"), "10");
    EXPECT_EQ(server().requestCount(kBuy), 0);
    play("tap button_ok\ntap button_ok");
    driver().settle();
    EXPECT_EQ(server().requestCount(kBuy), 1);
}

TEST_F(MarketTest, TheFreeDrawIsUsedOnceAndEveryKindOfDrawIsStored) {
    const std::int64_t gold = player().p_gold;
    open(ShopTab::Stones);
    play("tap draw_free\ntap button_ok\nwait node draw_result");
    EXPECT_TRUE(driver().showsNode("left/box_open"));
    // The free draw costs no gold, and afterwards both its button and the mark on the tab are
    // gone.
    EXPECT_EQ(player().p_gold, gold);
    play("back\ntap tab_2\ntap tab_3");
    EXPECT_FALSE(driver().showsNode("draw_free") || driver().showsNode("tab_3/freegachaNew"));

    // Each entry is spliced into the script: the first one becomes a tap on tab_3 and then one on
    // left/draw_10. The last two leave tab_2 open, where the point labels are read below.
    for (const std::string button :
         {"tab_3\ntap left", "tab_3\ntap right", "tab_2\ntap left", "tab_2\ntap right"}) {
        play("tap tab_1\ntap " + button + "/draw_10\ntap button_ok\nwait node prize_10\nback");
        expectAgreement();
    }
    EXPECT_EQ(driver().textOf("reputePoint"), numberFormat(player().p_f_point));
    EXPECT_EQ(driver().textOf("honorPoint"), numberFormat(player().p_s_point));
}

TEST_F(MarketTest, LeavingInMidDrawLosesNoPrizeAndLeavesNoBlocker) {
    const int rubies = player().p_ruby;
    open(ShopTab::Stones);
    play("tap right/draw_10\ntap button_ok\nwait node blocker\nback");
    EXPECT_EQ(driver().page(), "market");
    // The back key did nothing under the blocker, but hideOver closes the shop in the middle of
    // the draw. The 450 rubies are spent all the same, and the long wait lets late steps of the
    // animation show if they leave nodes behind.
    game().navigation.hideOver();
    play("wait page base\nwait 3000");
    EXPECT_EQ(player().p_ruby, rubies - 450);
    EXPECT_FALSE(driver().showsNode("blocker") || driver().showsNode("draw_list"));
    expectAgreement();
}

TEST_F(MarketTest, ARefusedDrawLeavesTheShopUsable) {
    open(ShopTab::Stones);
    play("server refuse /game/item/gachaShop_new\ntap draw_free\ntap button_ok\ntap button_ok");
    EXPECT_TRUE(driver().canTap("draw_free"));
}

TEST_F(MarketTest, TheFameDrawMultipliesWhatItWonAndCannotBeLeftInMidRoll) {
    const Personal before = player();
    open(ShopTab::Honor);
    // Both presses of back fall into the roll and must not close the draw.
    play("tap right/draw_1\ntap roll_honor\nwait node honor_reel/result\nback\nback");
    ASSERT_TRUE(driver().showsNode("fame_draw"));
    play("wait no node cover");
    const int won = player().p_f_point - before.p_f_point;
    EXPECT_EQ(driver().textOf("honor_reel/result"), std::to_string(won));

    play("tap roll_multiplier\nwait node win_figure\nwait no node win_figure");
    // The multiplier request carries as s what the first roll won, so the figure shown and the
    // figure sent have to agree.
    EXPECT_TRUE(server().lastRequest(kFame).starts_with("type=2&s=" + std::to_string(won) + "&"));
    EXPECT_EQ(player().p_ruby, before.p_ruby - 60);
    EXPECT_TRUE(driver().showsNode("cover"));
    EXPECT_EQ(driver().textOf("reputePoint"), numberFormat(player().p_f_point));
    expectAgreement();

    play("back");
    EXPECT_FALSE(driver().showsNode("fame_draw"));
    EXPECT_EQ(driver().page(), "market");
}

TEST_F(MarketTest, ARefusedMultiplierIsCoveredUntilNewHonorIsDrawn) {
    open(ShopTab::Honor);
    play("tap right/draw_1\ntap roll_honor\nwait no node cover");
    server().rewrite(kFame, kRefuseLate);
    // Even a refused multiplier uses up the win it was meant for, so the cover returns and stays
    // until roll_honor brings a new one.
    play("tap roll_multiplier\nwait text \"Sold out\"\ntap button_ok\nwait node cover");
    expectAgreement();
    play("tap roll_honor\nwait no node cover");
    expectAgreement();
}

TEST_F(MarketTest, ClosingReturnsToTheOverlayThatSentThePlayer) {
    // With endgo set, closing the shop leads to itemUpgrade and not straight to base, whichever
    // way it is closed.
    const route::Market route{.endgo = route::Market::EndGo::ItemUpgrade};
    for (const std::string way : {"back", "tap button_close"}) {
        game().navigation.openOverlay(route, slideUp(kShopSlideTime));
        play("wait node buy\n" + way + "\nwait page itemUpgrade\nback\nwait page base");
    }
}

TEST_F(MarketTest, AnEmptyListLeavesEveryTabEmptyAndAWayOut) {
    server().rewrite("/game/item/getShopList", [](Json& reply) {
        // The reply keeps its own _seq_. Tab 1 is no list, the draw data is a number and the other
        // tabs are absent altogether.
        reply = Json::object({{"_seq_", reply["_seq_"]}, {"1", false}, {"gachainfo", 3}});
    });
    open(ShopTab::Honor);
    play("tap tab_1");
    EXPECT_FALSE(driver().showsNode("buy"));
    play("tap button_close\nwait page base");
}

}  // namespace
}  // namespace brimhold::shop
