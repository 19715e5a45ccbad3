#include "texts/inventory.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "items/inventory/api.h"
#include "items/inventory/level_picker.h"
#include "shell/env.h"
#include "shell/navigation/layers.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/items.h"
#include "shell/tutorial/tutorial.h"
#include "tests/items/bag_test.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;
using standin::Context;
using standin::giveItems;
using testing::HasSubstr;

// The equip test needs these three to differ: the warrior's job rules out the dagger, his level
// rules out the royal sword, and the plain sword fits him.
constexpr int kWornDagger = 1;
constexpr int kWornSword = 2;
constexpr int kRoyalSword = 268;
constexpr int kCharcoal = 310;
constexpr int kStone = standin::kFirstEvolutionStone;
constexpr auto kWear = "/game/item/wearItemCheck_new";
constexpr auto kSell = "/game/item/item_sell_new";

class InventoryTest : public BagTest {
protected:
    // The fill runs before the page opens, so its items are there from the first drawing. The
    // warrior is tapped last because the worn_N nodes belong to the chosen hero, and weapon()
    // reads the same hero.
    void openWithBag(const std::function<void(Context&)>& fill) {
        loginWithBag(fill);
        driver().open("inventory2");
        driver().tap(fmt::format("hero_{}", warrior().unit_idx));
    }

    Hero warrior() { return game().data.heroes.findKind(1).value(); }
    // Returns a copy, so a test can keep the weapon from before a swap. If the slot is empty, the
    // search yields the size of the list and at() throws, which fails the test instead of reading
    // past the end.
    Item weapon() {
        const std::vector<Item> worn = items().wornBy(warrior().unit_idx);
        return worn.at(std::ranges::find(worn, EquipSlot::Weapon, &Item::item_put_type) -
                       worn.begin());
    }
};

TEST_F(InventoryTest, SwapsAndRemovesEquipment) {
    openWithBag([](Context& c) {
        for (const int id : {kWornDagger, kRoyalSword, kWornSword}) {
            giveItems(c, id, 1, 1);
        }
    });
    tapItem(kWornDagger);
    EXPECT_FALSE(driver().showsNode("worn_card"));
    driver().tap("equip");
    answer(label::kNoWearJob);
    tapItem(kRoyalSword);
    driver().tap("equip");
    answer(label::kNotEnoughLevel);

    // Serves twice: the weapon must equal it after the refused swap, and its idx must be named in
    // the request of the swap that succeeds.
    const Item old = weapon();
    // Holds for a single request, since the same swap goes through a few lines below.
    server().spoil(kWear, standin::Spoil::Refuse);
    tapItem(kWornSword);
    EXPECT_TRUE(driver().showsNode("worn_card"));
    driver().tap("equip");
    answer("");
    EXPECT_EQ(weapon(), old);

    tapItem(kWornSword);
    driver().tap("equip");
    // The sword is weaker than the weapon it replaces, so the difference reads as a loss. Waiting
    // for it also lets the swap finish before the request and the store are read.
    driver().waitText("Attack - ");
    EXPECT_THAT(urldecode(server().lastRequest(kWear)),
                HasSubstr(fmt::format(R"("unitWear":[{}])", old.idx)));
    EXPECT_EQ(weapon().id, kWornSword);

    play("tap worn_1\ntap unequip\nwait no node worn_1");
    EXPECT_FALSE(driver().showsNode("details"));
    tapItem(kWornSword);
    driver().tap("equip");
    // The slot is empty now, so the same sword counts as a gain, and the request lists nothing to
    // take off.
    driver().waitText("Attack + ");
    EXPECT_THAT(urldecode(server().lastRequest(kWear)), HasSubstr(R"("unitWear":[])"));
    expectStoreAgreesWithServer();
}

TEST_F(InventoryTest, AnOverfullBagShowsAllAndTakesNoMoreUntilItIsExtended) {
    openWithBag([](Context& c) {
        // Sixteen places for 17 daggers, and rubies for exactly one extension. The first costs 5
        // and lifts the limit to 20; the second costs 10, which an account with 0 rubies left
        // cannot pay.
        c.account.p_inventory = 16;
        c.account.ruby = 5;
        giveItems(c, kWornDagger, 17, 1);
    });
    EXPECT_EQ(driver().textOf("bag_count"), "17 / 16");
    play("tap jewel_btn\ntap worn_1\ntap unequip");
    answer(label::kBagFull);
    play("back\ntap allitem_btn\nwait 500\ndrag 700 520 700 160\nwait 500");
    // The seventeenth item lies beyond the limit of 16, yet it must be reachable by scrolling.
    EXPECT_TRUE(driver().canTap(fmt::format("item_{}", items().loose().back().idx)));

    driver().tap("inven_lock");
    answer(game().texts(label::kAddInven, 5));
    EXPECT_EQ(driver().textOf("bag_count"), "17 / 20");
    driver().tap("inven_lock");
    answer(game().texts(label::kAddInven, 10));
    answer(label::kNotEnoughRubyArr[0], "button_cancel");
    expectStoreAgreesWithServer();

    play("back\nwait page base");
    // The page is closed by now, so the offset of the drag must have been kept outside it.
    EXPECT_LT(game().env.invenTab.catScroll, -100);
}

TEST_F(InventoryTest, ASaleAtTheEndOfTheBagLeavesTheRestInPlace) {
    openWithBag([](Context& c) {
        c.account.p_inventory = 40;
        giveItems(c, kWornDagger, 40, 1);
    });
    // Three drags reach the end of the bag, and the wait lets the list come to rest; otherwise the
    // position read next could still be moving.
    play("drag 700 520 700 160\ndrag 700 520 700 160\ndrag 700 520 700 160\nwait 1500");
    // Finds the node anew for each reading, so the second one does not depend on the first node
    // outliving the sale.
    const auto lockY = [this] { return driver().find("inven_lock")->localToContent().y; };
    const float before = lockY();
    driver().tap(fmt::format("item_{}", items().loose().back().idx));
    driver().tap("sell");
    answer("");
    EXPECT_EQ(driver().textOf("bag_count"), "39 / 40");
    EXPECT_EQ(lockY(), before);
}

TEST_F(InventoryTest, SellsOneSomeAndMany) {
    openWithBag([](Context& c) {
        giveItems(c, kWornDagger, 1, 3);
        giveItems(c, kWornSword, 1, 1);
        giveItems(c, kCharcoal, 5);
    });
    tapItem(kWornDagger);
    driver().tap("sell");
    answer(label::kRareGradeItem);
    tapItem(kCharcoal);
    play("tap sell\ntap stack_sale/sell");
    driver().settle();
    // The stack dialog starts at one piece, so selling without touching the count turns 5 into 4.
    EXPECT_EQ(inBag(kCharcoal).item_num, 4);
    play("tap worn_1\ntap sell");
    answer(label::kJewelItem);
    EXPECT_FALSE(driver().showsNode("worn_1"));

    play("tap select_sale\ntap sell_selected");
    answer(label::kNoSelectItem);
    // The second tap on the sword takes its mark away again, which leaves the charcoal alone: 4
    // pieces at 20 make the 80 gold below.
    for (const int id : {kWornSword, kCharcoal, kWornSword}) {
        tapItem(id);
    }
    // After the refusal nothing is tapped in the grid again, so the second sale works only if the
    // marks were kept. The unmarked sword is the one item left.
    server().spoil(kSell, standin::Spoil::Refuse);
    play("tap sell_selected\nwait text \"You get 80 gold\"\ntap bulk_sale/sell");
    answer("");
    play("tap sell_selected\ntap bulk_sale/sell\nwait node select_sale");
    EXPECT_EQ(driver().textOf("bag_count"), fmt::format("1 / {}", personal().p_inventory));
    expectStoreAgreesWithServer();
}

TEST_F(InventoryTest, SellingManyTellsWhatIsLostWithThem) {
    std::vector<int> swords;
    openWithBag([&](Context& c) {
        // Marks add up from round to round, so each new sword must bring a warning that outranks
        // those before it: plain, then +3, then class 4, then a jewel.
        for (const int itemClass : {1, 1, 4, 1}) {
            swords.push_back(standin::giveItem(c, standin::rollItem(c, kWornSword, itemClass)).idx);
        }
        c.item(swords[1]).upgrade = 3;
        const int jewel = standin::jewelId(c.tables, JewelStat::Attack, 1);
        // A set jewel is linked from both sides: the sword lists the jewel, and the jewel names
        // the sword in j_item_index.
        c.item(swords[3]).j_list = {
            standin::giveItem(c, {.id = jewel, .j_item_index = swords[3]}).idx};
    });
    const std::string_view warnings[] = {"Sell the selected items?", "Enhanced gear is selected",
                                         "Rare or better items are selected", "holds a jewel"};
    driver().tap("select_sale");
    for (std::size_t picked = 0; picked < swords.size(); ++picked) {
        play(fmt::format("tap item_{}\ntap sell_selected", swords[picked]));
        EXPECT_THAT(driver().textOf("bulk_sale/warning"), HasSubstr(warnings[picked]));
        // Closes the dialog but keeps the marks, on which the next round builds.
        driver().back();
    }
}

TEST_F(InventoryTest, TakesAJewelOutForGoldAndSetsAnother) {
    int otherShape = 0;
    openWithBag([&](Context& c) {
        // Exactly the price of one removal: the gold is 0 afterwards, and the second removal at
        // the end fails for want of it.
        c.account.gold = 8000;
        otherShape = standin::jewelId(c.tables, JewelStat::Defence, 1);
        giveItems(c, otherShape, 1);
        giveItems(c, standin::jewelId(c.tables, JewelStat::Attack, 1), 3);
    });
    // Remembered before the removal, because the freed jewel must later win over the three level 1
    // jewels of the same shape.
    const int jewel = items().find(weapon().j_list[0])->id;
    play("tap worn_1\ntap socket_1\ntap remove_jewel");
    answer(label::kJewelTakeOff);
    EXPECT_EQ(weapon().j_list[0], 0);
    EXPECT_EQ(personal().p_gold, 0);
    expectStoreAgreesWithServer();

    // Nothing is chosen under shape_4, so setting is refused. Under shape_0 the defence jewel can
    // be picked, but the socket does not take its shape.
    play("tap worn_1\ntap socket_1\ntap shape_4\ntap set_jewel");
    answer(label::kNotSelectJewel);
    driver().tap("shape_0");
    tapItem(otherShape);
    driver().tap("set_jewel");
    answer(label::kNotSameJewelSlot);
    play("tap shape_1\ntap set_jewel\nwait no node details");
    EXPECT_EQ(items().find(weapon().j_list[0])->id, jewel) << "the best jewel is chosen first";
    expectStoreAgreesWithServer();

    play("tap worn_1\ntap socket_1\ntap remove_jewel");
    answer(label::kJewelTakeOff);
    answer(label::kNotEnoughGold);
}

TEST_F(InventoryTest, ComposesStonesAndOpensLuckyBags) {
    openWithBag([](Context& c) {
        // Composing takes 10 stones: 19 leave 9, so the second try reports that 1 is missing.
        giveItems(c, kStone, 19);
        giveItems(c, standin::kLuckyBag, 3);
    });
    tapItem(kStone);
    driver().tap("compose");
    answer("Rank 2 Evolution Stone");
    tapItem(kStone);
    driver().tap("compose");
    answer(game().texts(label::kNotEnoughStones, 1), "button_cancel");
    driver().tap("ok");

    tapItem(standin::kLuckyBag);
    driver().tap("exchange");
    answer("Lucky Bag x 3");
    answer("You found");
    EXPECT_EQ(items().bagCount(), 2);
    expectStoreAgreesWithServer();
}

TEST_F(InventoryTest, TicketsAndSocketsLeadOnAndLeaveNoPopupBehind) {
    openWithBag([](Context& c) {
        giveItems(c, standin::kPetTicket, 1);
        giveItems(c, standin::kSweepTicket, 1);
    });
    tapItem(standin::kPetTicket);
    play("tap recall\nwait page petGacha\nopen inventory2");
    tapItem(standin::kSweepTicket);
    play("tap details/shop\nwait page market");

    // Each visit to a socket starts on a freshly opened page, so the hero and the weapon have to
    // be tapped again.
    const std::string weaponCard = fmt::format("tap hero_{}\ntap worn_1\n", warrior().unit_idx);
    driver().open("inventory2");
    play(weaponCard + "tap socket_2\ntap socket_popup/shop\nwait page market");
    EXPECT_FALSE(driver().showsNode("socket_popup"));
    driver().open("inventory2");
    play(weaponCard + "tap socket_1\ntap enhance_jewel\nwait page jewelUpgrade");
    EXPECT_FALSE(driver().showsNode("jewel_popup"));
}

TEST_F(InventoryTest, ATicketCallsNoPetBeforeTheEighthChapter) {
    openWithBag([](Context& c) {
        // Seven entries with one stage cleared in the last put the account in the seventh chapter,
        // just short of the eighth.
        c.account.stagesCleared.resize(7);
        c.account.stagesCleared.back() = 1;
        giveItems(c, standin::kPetTicket, 1);
    });
    tapItem(standin::kPetTicket);
    driver().tap("recall");
    answer(label::kDragonRecallMent);
    EXPECT_EQ(driver().page(), "inventory2");
}

TEST_F(InventoryTest, TheLevelPickerSetsALevelFromOneToNinety) {
    openWithBag([](Context&) {});
    EXPECT_FALSE(driver().showsNode("level_picker"));
    const int unit_idx = warrior().unit_idx;
    // Declared ahead of the picker because its callback refers to this scope.
    Scope scope(engine().clock);
    game().layers.rootPopupLayer->add<LevelPicker>(game(), Point{244, 98}, [&](int level) {
        api::setHeroLevel(game(), scope, unit_idx, level);
    });
    // Reads the server's account, so a level that changed only on the client would fail.
    const auto expectApplied = [&](int level) {
        driver().tap("level_Apply");
        driver().settle();
        server().withAccount([&](Context& c) { EXPECT_EQ(c.hero(unit_idx).u_lev, level); });
    };
    // The picker starts low enough for -10 to stop at 1, and 5 more make 6. Nine steps of 10 would
    // then reach 96, but the picker stops at 90.
    play("tap level_-10\ntap level_+5");
    expectApplied(6);
    for (int press = 0; press < 9; ++press) {
        driver().tap("level_+10");
    }
    expectApplied(90);
    driver().tap("level_=1");
    expectApplied(1);
}

TEST_F(InventoryTest, ReturnsToTheHeroThatItLeftAndClearsNewMarksOnlyByItsButton) {
    login();
    Item fresh = items().loose().front();
    fresh.isnew = true;
    items().update(fresh);
    // The route carries a place to return to. Opening and closing the hero's details must not move
    // the page from that hero, who is known by Lv.50.
    game().navigation.openOverlay(route::Inventory2{route::InventoryPlace{-214, 5}}, slideUp(150));
    play("wait page inventory2\nwait 600\ntap hero_info\nback\nwait no node hero_detail");
    EXPECT_THAT(driver().textOf("hero_name"), HasSubstr("Lv.50"));
    play("back\nwait page base");
    // Leaving by the back key keeps the new marks; the close button clears them.
    EXPECT_TRUE(items().anyNewInBag());
    play("open inventory2\ntap button_close\nwait page base");
    EXPECT_FALSE(items().anyNewInBag());
}

}  // namespace
}  // namespace brimhold::items
