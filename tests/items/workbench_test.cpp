#include <gmock/gmock.h>

#include "data/player_data.h"
#include "data/store/local_store.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/items.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "standin/area.h"
#include "tests/support/game_test.h"

namespace brimhold::items {
namespace {

using standin::Context;
using testing::HasSubstr;

constexpr auto kEnhance = "/game/item/upgradeItem_new";
constexpr auto kMerge = "/game/item/jewelEnhance_new";
constexpr int kSword = 2;
// The level 1 jewel. Merging yields the next id, which is its level 2.
constexpr int kRubyStar = 316;

class Workbench : public GameTest {
protected:
    // Logs in with nothing in the bag but what `fill` gives.
    void loginWith(const std::function<void(Context&)>& fill) {
        // The account is edited after a first login, when the client already holds the old items.
        // The restart and second login make it load the new ones.
        login();
        server().withAccount([&](Context& c) {
            // Worn gear and jewels in sockets are not loose and stay, so the heroes keep their
            // equipment.
            std::erase_if(c.account.items, [](const auto& item) { return item.isLoose(); });
            fill(c);
        });
        driver().restartClient();
        login();
    }

    // Returns the idx, by which a test can address the sword on the server and in the client
    // alike.
    static int giveSword(Context& c, int itemClass, int upgrade = 0) {
        standin::OwnedItem sword = standin::rollItem(c, kSword, itemClass);
        sword.upgrade = upgrade;
        return standin::giveItem(c, sword).idx;
    }

    // Goes through the navigation because a route can carry the item to work on. Settling lets the
    // slide end before anything is tapped.
    void openWith(Route route) {
        game().navigation.openOverlay(std::move(route), slideUp(150));
        driver().settle();
    }

    Items& bag() { return game().data.items; }
    std::int64_t gold() { return game().data.player.getPersonal().p_gold; }

    // Keys both sides by idx, so their order does not matter, and compares kind, count and grade
    // of each item along with the gold. Other members, such as class or sockets, are not covered.
    void expectServerAgrees() {
        std::map<int, std::array<int, 3>> here;
        std::map<int, std::array<int, 3>> there;
        for (const Item& item : bag().all()) {
            here[item.idx] = {item.id, item.item_num, item.upgrade};
        }
        server().withAccount([&](Context& c) {
            for (const standin::OwnedItem& item : c.account.items) {
                there[item.idx] = {item.id, item.item_num, item.upgrade};
            }
            EXPECT_EQ(gold(), c.account.gold);
        });
        EXPECT_EQ(here, there);
    }
};

TEST_F(Workbench, AnEnhancementTakesTheLastGoldAndTheLastStone) {
    int sword = 0;
    loginWith([&](Context& c) {
        sword = giveSword(c, 1);
        standin::giveItems(c, standin::kLuckyStone, 1);
        // The price of one enhancement, so the gold ends at 0 and the next try must fail.
        c.account.gold = 100;
    });
    // The back key is pressed while the blocker is up and must not leave the page before the
    // result shows.
    play(
        "open itemUpgrade\ntap cell_1\ntap choose\ntap box_lucky_stone\ntap work\nwait node "
        "blocker\nback");
    EXPECT_EQ(driver().page(), "itemUpgrade");
    driver().waitNode("text_reinforce_success");
    EXPECT_EQ(bag().find(sword)->upgrade, 1);
    EXPECT_EQ(gold(), 0);
    EXPECT_EQ(driver().textOf("stone_count"), "x 0");
    EXPECT_FALSE(driver().showsNode("stone_mark"));
    expectServerAgrees();

    play(
        "tap box_lucky_stone\nwait text \"no Lucky Stone\"\nback\ntap work\nwait text \"enough "
        "gold\"");
    // Neither the missing stone nor the missing gold may reach the server: the count stays at the
    // one enhancement that was paid for.
    EXPECT_EQ(server().requestCount(kEnhance), 1);
}

TEST_F(Workbench, ARefusalAFailureAndTheTopGradeEachLeaveAWayOn) {
    int sword = 0;
    loginWith([&](Context& c) { sword = giveSword(c, 1, 14); });
    openWith(route::ItemUpgrade{.item = sword});
    server().spoil(kEnhance, standin::Spoil::Refuse);
    play("tap work\ntap button_ok");
    EXPECT_THAT(driver().textOf("chosen_name"), HasSubstr("+14"));

    // A grade below the present one is how the client learns of a failure: 13 after 14.
    server().rewrite(kEnhance, [](Json& reply) { reply.edit("item").set("upgrade", 13); });
    play("tap work\nwait node text_reinforce_fail\nwait no node blocker");
    EXPECT_THAT(driver().textOf("chosen_name"), HasSubstr("+13"));

    server().withAccount([&](Context& c) { c.item(sword).upgrade = 0; });
    // At grade 15 the sword is finished, so it leaves the slot and its bonus is shown. The bonus
    // comes with the reply beside the item, here stat "7" with 50, shown as MP.
    server().rewrite(kEnhance, [](Json& reply) {
        reply.edit("item").set("upgrade", 15);
        reply.merge(Json::object({{"addStat", "7"}, {"addVal", 50}}));
    });
    play("tap work\nwait text \"fully enhanced\"");
    EXPECT_EQ(driver().textOf("bonus"), "MP + 50");
    EXPECT_FALSE(driver().showsNode("chosen"));
}

TEST_F(Workbench, TheChatHearsOfSuccessesFromTheTenthGradeOn) {
    int sword = 0;
    loginWith([&](Context& c) { sword = giveSword(c, 1, 8); });
    // The sword starts at 8 and the first notice is due two rounds later, so the chat has to be
    // joined before the work begins.
    driver().waitUntil("the chat", [&] { return game().chat.entered(); });
    std::vector<int> told;
    openWith(route::ItemUpgrade{.item = sword});
    // Grade 9 is too low to be told. The second 10 is no rise, so it counts as no success, and the
    // chat hears 10 and 11.
    for (const int grade : {9, 10, 10, 11}) {
        // The grade is captured by copy because the rewrite runs later, when the reply is made.
        server().rewrite(kEnhance,
                         [grade](Json& reply) { reply.edit("item").set("upgrade", grade); });
        // Waits for the blocker to come before waiting for it to go; the second wait alone could
        // pass before the work has begun.
        play("tap work\nwait node blocker\nwait no node blocker");
    }
    driver().waitUntil("the last notice", [&] {
        // The list is rebuilt on each poll, or earlier notices would be counted again. Waiting for
        // the last grade, not for a number of notices, lets a surplus one show up in the
        // comparison.
        told.clear();
        for (const ChatMessage& message : game().chat.chatStack()) {
            if (message.itemUpg && message.itemName == bag().find(sword)->name) {
                told.push_back(*message.itemUpg);
            }
        }
        return !told.empty() && told.back() == 11;
    });
    EXPECT_THAT(told, testing::ElementsAre(10, 11));
}

TEST_F(Workbench, EachBenchLeadsBackToTheInventoryThatBroughtItsItem) {
    loginWith([](Context& c) {
        giveSword(c, 3);
        standin::giveItems(c, kRubyStar, 1);
    });
    play("open inventory2\ntap hero_list/cell_3");
    // Remembered so that both returns can be checked against the hero picked here.
    const std::string hero = driver().textOf("hero_name");
    play("tap worn_1\ntap enhance\nwait page itemUpgrade\ntap work");
    play("wait node blocker\nwait no node blocker\ntap button_close\nwait page inventory2");
    EXPECT_EQ(driver().textOf("hero_name"), hero);

    play("tap item_grid/cell_1\ntap bag_card/dismantle\nwait page itemDismantle");
    EXPECT_TRUE(driver().showsNode("cell_1/frame_select"));
    // The brought item no longer exists after this, and the way back to the inventory must still
    // work.
    play("tap work\nwait node drop_1\nwait no node blocker\ntap button_close");
    driver().waitPage("inventory2");
    EXPECT_EQ(driver().textOf("hero_name"), hero);

    openWith(route::JewelUpgrade{.jewel = bag().ofKind(kRubyStar).at(0).idx});
    EXPECT_TRUE(driver().showsNode("target"));
    play("tap button_close\nwait page inventory2");
    expectServerAgrees();

    // The back key first empties a slot that the player has filled.
    play("tap worn_1\ntap enhance\nwait page itemUpgrade\nback\nwait page inventory2");
    // The jewel bench keeps the same rule: its slot was filled by the route, so a single back
    // leaves it, and the next one leaves the inventory.
    play("tap jewel_btn\ntap item_grid/cell_1\ntap details/enhance\nwait page jewelUpgrade");
    play("back\nwait page inventory2\nback\nwait page base");
}

TEST_F(Workbench, ACardClosedWithNothingChosenGivesBackTheSaleOnlyInEnhancement) {
    loginWith([](Context& c) {
        giveSword(c, 3);
        giveSword(c, 3);
    });
    for (const char* page : {"itemUpgrade", "itemDismantle"}) {
        driver().open(page);
        play("tap cell_1\ntap choose\ntap cell_2\ntap close_card\nwait no node close_card");
        // The page name is wrapped in a string_view so that texts are compared and not pointers.
        // The sale button is expected on the enhancement page and must be absent in dismantling.
        EXPECT_EQ(driver().showsNode("select_sell"), std::string_view(page) == "itemUpgrade");
    }
}

TEST_F(Workbench, ScrollingMarksNothingForSale) {
    // The better sword sorts first, so cell_2 is the plain one that gets marked. If the drag
    // marked cell_1 as well, both would be sold.
    loginWith([](Context& c) {
        giveSword(c, 1);
        giveSword(c, 5);
    });
    // The drag begins on the better sword, and the tap after it falls on the empty ground.
    play(R"(open itemUpgrade
            tap select_sell
            tap cell_2
            drag 552 181 552 261
            wait 1000
            tap 700 450
            tap sell_selection
            tap bulk_sale/sell
            wait no node item_grid/cell_2)");
    // Stops the test here if the count is wrong, since front() on an empty list is undefined.
    ASSERT_EQ(bag().loose(InventoryTab::Equipment).size(), 1U);
    EXPECT_EQ(bag().loose(InventoryTab::Equipment).front().item_class, ItemClass::Orange);
}

TEST_F(Workbench, AnItemWithAWideIdCanBeBroughtAlong) {
    // The low 32 bits of this number are 0. An idx cut to 32 bits would therefore turn back into
    // the old one, which is deleted below, and the slot would stay empty.
    constexpr Id kWide = Id{1} << 40;
    int sword = 0;
    loginWith([&](Context& c) {
        sword = giveSword(c, 3);
        standin::giveItems(c, kRubyStar, 1);
    });
    // Works on a copy, because the entry is deleted before it is stored again under its wide idx.
    // The server keeps the old idx, so the two sides are not compared here.
    for (Item item : bag().loose()) {
        bag().deleteItemIdx(item.idx);
        item.idx += kWide;
        game().data.store().items.dbinsert(toJson(item));
    }
    openWith(route::ItemDismantle{.item = sword + kWide});
    EXPECT_TRUE(driver().showsNode("chosen"));
    openWith(route::JewelUpgrade{.jewel = bag().ofKind(kRubyStar).at(0).idx});
    EXPECT_TRUE(driver().showsNode("target"));
}

TEST_F(Workbench, TheWayThroughTheShopForgetsTheItemAndTheInventory) {
    int sword = 0;
    loginWith([&](Context& c) {
        sword = giveSword(c, 1);
        // One short of the price of 100, so the work button leads to the shop without a request.
        c.account.gold = 99;
    });
    openWith(route::ItemUpgrade{.item = sword});
    play("tap work\ntap button_ok\nwait page market\ntap button_close\nwait page itemUpgrade");
    // The item that the route brought is forgotten after the shop, and closing the page then leads
    // to the base.
    EXPECT_FALSE(driver().showsNode("chosen"));
    play("tap button_close\nwait page base");
    EXPECT_EQ(server().requestCount(kEnhance), 0);
}

TEST_F(Workbench, TheGuideLeadsThroughAnEnhancement) {
    int sword = 0;
    loginWith([&](Context& c) { sword = giveSword(c, 1); });
    // The stand-in accepts only the steps of its own guide, so one of those is replaced.
    constexpr int kStep = 18;
    // The pages of this step are exchanged before the enhancement page opens and the guide starts:
    // first a tap on the work icon is demanded, then one on the close button.
    game().data.store().tutorial.remove({{"t_num", kStep}});
    int id = 1000;
    for (const char* target : {"Icon_Upgrade02", "close_button"}) {
        game().data.store().tutorial.dbinsert(
            toJson(TutorialPage{.id = id++,
                                .t_type = TutorialPageType::ForcedTap,
                                .t_area = codeOf(TutorialArea::Enhancement),
                                .t_img = 1,
                                .t_img_type = 1,
                                .t_target = target,
                                .t_num = kStep}));
    }
    // Asks the guide itself where a target lies; at(0) throws if it finds none. The wait gives the
    // guide time to bring up its page.
    const auto tapTarget = [this](std::string_view name) {
        driver().wait(1100);
        driver().tapAt(game().tutorial.findTarget(name).at(0));
    };
    openWith(route::ItemUpgrade{.item = sword});
    // The guide demands the other target first, so this tap must have no effect. If it closed the
    // page, the enhancement that follows could not happen.
    tapTarget("close_button");
    tapTarget("Icon_Upgrade02");
    driver().waitNode("text_reinforce_success");
    // The second page of the step is still open, so the success alone must not end the guide.
    EXPECT_TRUE(game().tutorial.running());
    tapTarget("close_button");
    EXPECT_FALSE(game().tutorial.running());
    EXPECT_TRUE(game().data.guidance.isStepDone(kStep));
}

TEST_F(Workbench, GearIsSoldTogetherAndARefusedSaleKeepsItsMarks) {
    loginWith([](Context& c) {
        giveSword(c, 2, 3);
        giveSword(c, 1);
        giveSword(c, 1);
    });
    server().spoil("/game/item/item_sell", standin::Spoil::Refuse);
    // The third sword is tapped twice and so ends unmarked. The first is the +3 one, since the
    // better class sorts first, and it causes the warning.
    play(
        "open itemUpgrade\ntap select_sell\ntap cell_1\ntap cell_2\ntap cell_3\ntap cell_3\ntap "
        "sell_selection");
    EXPECT_THAT(driver().textOf("warning"), HasSubstr("Enhanced gear"));
    play("tap sell\ntap button_ok");
    EXPECT_EQ(bag().bagCount(), 3);
    EXPECT_TRUE(driver().showsNode("cell_2/frame_item"));

    // No sword is tapped again, so the two marks must have survived the refusal: 3 less 2 leaves
    // "1 / 1".
    play("tap select_sell\ntap sell_selection\ntap sell\nwait text \"1 / 1\"");
    expectServerAgrees();
}

TEST_F(Workbench, DismantlingListsOnlyRareGearAndStoresItsDrops) {
    loginWith([](Context& c) {
        // Class 2 is too low for dismantling, so the page counts 1 item although the bag holds two
        // swords.
        giveSword(c, 2);
        const int sword = giveSword(c, 3);
        const int jewel = standin::giveItem(c, {.id = kRubyStar, .j_item_index = sword}).idx;
        // The sword has to list the jewel as well as the jewel naming the sword, or the warning
        // about jewels would not come.
        c.item(sword).j_list = {jewel};
        standin::giveItems(c, kRubyStar, 2);
    });
    play(
        "open itemDismantle\nwait text \"1 / 1\"\ntap cell_1\ntap choose\ntap work\nwait text "
        "\"holds jewels\"\ntap button_ok\nwait node drop_2\nwait no node blocker");
    EXPECT_EQ(driver().textOf("counter"), "0 / 0");
    EXPECT_EQ(bag().itemNumCheck(standin::kEssence), 2);
    // The 2 loose jewels and the one from the sword share a stack of 3.
    EXPECT_EQ(bag().ofKind(kRubyStar).at(0).item_num, 3) << "the sword's jewel joins the others";
    EXPECT_FALSE(driver().showsNode("select_sell"));
    expectServerAgrees();

    // The back key keeps the new marks of the drops, and the close button clears them.
    driver().back();
    EXPECT_TRUE(bag().anyNewInBag());
    play("open itemDismantle\ntap button_close");
    EXPECT_FALSE(bag().anyNewInBag());
}

TEST_F(Workbench, ARefusedMergeChangesNothingAndCanBeSentAgain) {
    // One target and three picks use up the stack of 4.
    loginWith([](Context& c) { standin::giveItems(c, kRubyStar, 4); });
    const int stack = bag().ofKind(kRubyStar).at(0).idx;
    play(
        "open jewelUpgrade\ntap cell_1\ntap choose\ntap cell_1\ntap cell_1\ntap cell_1\nwait node "
        "veil");
    // With 3 on the server the merge is refused. The reply still names the stack for deletion, and
    // the client must not act on that.
    server().withAccount([&](Context& c) { c.item(stack).item_num = 3; });
    server().rewrite(kMerge, [stack](Json& reply) { reply.set("delete", stack); });
    play("tap work\ntap button_ok");
    EXPECT_TRUE(bag().find(stack));

    // Nothing is picked again: the refused choice must still be complete for the second try to
    // succeed.
    server().withAccount([&](Context& c) { c.item(stack).item_num = 4; });
    play("tap work\nwait text \"Lv.2 Ruby Star\"\nback\nwait no node jewel_result");
    EXPECT_EQ(bag().ofKind(kRubyStar + 1).size(), 1);
    expectServerAgrees();
}

TEST_F(Workbench, AFailedMergeNeedsNoNewJewelToShowItsResult) {
    loginWith([](Context& c) { standin::giveItems(c, kRubyStar, 4); });
    server().rewrite(kMerge, [](Json& reply) {
        // Where a success would carry the new jewel, the reply holds false, and the page must
        // still show its failure.
        reply.merge(Json::object({{"complete", false}, {"get_item", false}}));
    });
    openWith(route::JewelUpgrade{.jewel = bag().ofKind(kRubyStar).at(0).idx});
    play("tap cell_1\ntap cell_1\ntap cell_1\ntap work\nwait node text_reinforce_fail\ntap ok");
    EXPECT_TRUE(driver().showsNode("work_disabled"));
    EXPECT_FALSE(driver().showsNode("select_sell"));
}

TEST_F(Workbench, ASocketedJewelRisesWhereItIs) {
    standin::OwnedItem jewel;
    loginWith([&](Context& c) {
        // Fails over to no check of its own: the test relies on a hero's gear already holding a
        // set jewel, which is turned into the wanted kind.
        auto& set = *std::ranges::find_if(c.account.items,
                                          [](const auto& item) { return item.j_item_index != 0; });
        set.id = kRubyStar;
        // Copied before more items are given, since adding to the list may move its elements and
        // leave the reference dangling.
        jewel = set;
        standin::giveItems(c, kRubyStar, 3);
    });
    openWith(route::JewelUpgrade{.jewel = jewel.idx});
    play("tap cell_1\ntap cell_1\ntap cell_1\ntap work\nwait node jewel_result");
    // Looked up through the item that holds it: the jewel must gain its level without leaving the
    // socket.
    EXPECT_EQ(bag().jewelsIn(jewel.j_item_index).at(0).item_level, 2);
    expectServerAgrees();
}

TEST_F(Workbench, JewelsAreSoldFromTheStackThatWasTapped) {
    // A stack holds at most 99, so 103 pieces fill cell_1 with 99 and cell_2 with 4.
    loginWith([](Context& c) { standin::giveItems(c, kRubyStar, 99 + 4); });
    // The count starts at 1, +10 stops at the 4 that the tapped stack holds, and -1 gives 3.
    play("open jewelUpgrade\ntap cell_2\ntap sell_some\ntap button_+10\ntap button_-1");
    EXPECT_EQ(driver().textOf("stack_sale/count"), "3 / 4");
    play(
        "tap sell\nwait 100\ntap select_sell\ntap cell_1\ntap sell_selection\nwait text "
        "\"9,900\"\ntap sell\nwait text \"1 / 1\"");
    // The second sale takes the full stack, 99 at 100 gold each for 9,900, and leaves the one
    // piece over from the first.
    EXPECT_THAT(server().lastRequest("/game/item/item_sell"), HasSubstr(R"("99")"));
    EXPECT_EQ(bag().ofKind(kRubyStar).at(0).item_num, 1);
    expectServerAgrees();
}

TEST_F(Workbench, DrawsNeedRoomAndAreStoredBeforeTheirShow) {
    loginWith([](Context& c) { c.account.p_inventory = 10; });
    play("open itemGacha\ntap offer_1/draw_1\ntap button_ok\nwait node forging_show");
    // Checked while the show is still running: the drawn item must already be stored, so that
    // leaving early cannot lose it.
    EXPECT_EQ(bag().bagCount(), 1);
    play(
        "wait node verdict_ready\ntap verdict_ready\nwait node drawn_item\nback\ntap "
        "offer_1/draw_10\nwait text \"not enough room\"\nback");

    // One item in 10 places leaves 9, too few for ten draws. It is removed on both sides, or the
    // comparison at the end would fail.
    bag().deleteItemIdx(bag().loose().at(0).idx);
    server().withAccount([](Context& c) { c.account.items.pop_back(); });
    play("tap offer_1/draw_10\ntap button_ok\nwait node prize_10");
    EXPECT_EQ(bag().bagCount(), 10);
    expectServerAgrees();
}

TEST_F(Workbench, ACardFollowsItsSaleAndADrawWithoutDetailsStillEnds) {
    login();
    // Sale times are in the server's time, so the window is set from its clock: it opens in 5
    // seconds and closes 5 later.
    const ServerSeconds now = game().serverClock.t();
    server().rewrite("/game/item/getGachaShopList", [now](Json& reply) {
        reply.edit("gachashop_list")
            .editItems()
            .at(0)
            .merge(Json::object({{"sale_start", now + 5}, {"sale_end", now + 10}}));
    });
    driver().open("itemGacha");
    EXPECT_EQ(driver().textOf("offer_1/draw_1"), "40");
    driver().waitNode("offer_1/sale");
    EXPECT_EQ(driver().textOf("offer_1/draw_1"), "32");
    // The confirmation stays open past the end of the sale. Accepting it must not buy at either
    // price but ask again with 40, which is why no draw has been requested.
    play("tap offer_1/draw_1\nwait text \"Price: 32\"\nwait no node offer_1/sale");
    EXPECT_EQ(driver().textOf("offer_1/draw_1"), "40");
    play("tap button_ok\nwait text \"Price: 40\"\nback");
    EXPECT_EQ(server().requestCount("/game/item/gachaShop_ch"), 0);

    // A reply with false in place of the details must not keep the show from reaching its end.
    server().rewrite("/game/item/gachaShop_ch", [](Json& reply) { reply.set("msgtext", false); });
    play("tap offer_1/draw_1\ntap button_ok\nwait node verdict_ready\ntap verdict_ready\ntap ok");
}

// What keeps a page quick to build, however full the bag is.
TEST_F(Workbench, OnlyTheTilesInSightAreDrawn) {
    // Class 5 has the orange frame, so a drawn tile 40 would show that node. The counter still
    // covers all 120.
    loginWith([](Context& c) { standin::giveItems(c, kSword, 120, 5); });
    for (const char* page : {"itemUpgrade", "itemDismantle"}) {
        driver().open(page);
        EXPECT_EQ(driver().textOf("counter"), "120 / 120");
        EXPECT_FALSE(driver().showsNode("cell_40/frame_orange"));
    }
}

}  // namespace
}  // namespace brimhold::items
