/*
 * Checks how items are described, compared, shown and sold. The fixture puts items into both the
 * server's account and the client's store, so views and sales work on the same item. Its text
 * helpers flatten options and card values into one string, which lets a table of cases cover many
 * items. The later tests open popups and follow their buttons to the gold, the store or the
 * navigation.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include "common/items/card_values.h"
#include "common/items/item_detail.h"
#include "common/items/item_options.h"
#include "common/items/item_tile.h"
#include "common/items/material_popup.h"
#include "common/items/stack_sale.h"
#include "core/json.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/page.h"
#include "shell/popups/popups.h"
#include "shell/routes/battle.h"
#include "standin/area.h"
#include "tests/common/view_test.h"
#include "texts/lib_item.h"

namespace brimhold {
namespace {

using testing::ElementsAre;
using testing::Field;

class ItemViewsTest : public ViewTest {
protected:
    // Stores a level-1 jewel, set into item 1, and gives its idx.
    int addJewel(JewelStat stat) {
        // A jewel's stat and its item live in two tables, joined by j_idx and item_jc. Both
        // searches must succeed, as their results are used unchecked.
        const auto row = std::ranges::find(data().specs.specJewelInfo(), stat, &JewelSpec::j_stat);
        const auto kind =
            std::ranges::find(data().specs.specItemInfo(), row->j_idx, &ItemSpec::item_jc);
        return give({.id = kind->item_idx, .j_item_index = 1}).idx;
    }

    // Gives the item to the player, on the server and in the store.
    Item give(standin::OwnedItem wanted) {
        // The record is written while the account is at hand and read back from JSON, so the store
        // gets the item in the form the server sends. The item returned is the store's own
        // version, not the one passed in. The counter gives each item a new idx.
        Json record;
        server().withAccount([&](standin::Context& c) {
            wanted.idx = nextIdx_++;
            c.account.items.push_back(wanted);
            record = standin::wire(c, wanted);
        });
        data().items.setItem(fromJson<std::vector<Item>>(record));
        return data().items.find(wanted.idx).value();
    }

    // Options are joined in the order itemOption() gives them, so a comparison also checks their
    // order.
    std::string optionsOf(const Item& item) {
        std::string text;
        for (const ItemOption& option : itemOption(data(), game().texts, item)) {
            text += fmt::format("{} {};", option.s_name, option.statText());
        }
        return text;
    }

    // Such as "Attack 10^~20 | Base:8~16^", with "^" for an arrow.
    std::string valuesOf(const Item& item, const Item& other) {
        const auto write = [](const CardLine& line) {
            std::string text;
            for (const CardValue& value : line) {
                text += fmt::format("{}{}{}", value.before, value.value, value.better ? "^" : "");
            }
            return text;
        };
        const CardValues values = cardValues(data().specs, game().texts, item, other);
        return values.label + " " + write(values.main) + " | " + write(values.base);
    }

    std::int64_t gold() { return balance(data().player.getPersonal(), Currency::Gold); }

private:
    int nextIdx_ = 900'000;
};

// Fills in what the cases have in common, so that each lists only the stats it is about. A slot
// already set in the values is overwritten.
Item gear(EquipSlot slot, Item values) {
    values.item_class = ItemClass::Brown;
    values.item_put_type = slot;
    values.item_inven_type = InventoryTab::Equipment;
    return values;
}

// An attack jewel is worth 6 here. On a weapon it is folded into the damage together with the
// item's own attack: 10 + 5 + 6 = 21 and 20 + 5 + 6 = 31. On armour it gets a line of its own,
// beside a defence of 4 + 1 = 5. A 0 in j_list is an empty socket, and a jewel idx that the store
// lacks adds no line.
TEST_F(ItemViewsTest, OptionsFoldJewelsInAndLeaveZerosOut) {
    const int attack = addJewel(JewelStat::Attack);
    const int counter = addJewel(JewelStat::Counter);
    const int stun = addJewel(JewelStat::Stun);
    const std::pair<Item, const char*> cases[] = {
        {gear(EquipSlot::Weapon, {.mindmg = 10, .maxdmg = 20, .att = 5, .j_list = {0, attack}}),
         "Min Attack 21;Max Attack 31;"},
        {gear(EquipSlot::Armour, {.def = 4, .odef = 1, .j_list = {counter, stun, attack}}),
         "Attack 6;Defence 5;Stun 0.5%;Counter 1%;"},
        {gear(EquipSlot::Ring, {.mindmg = 3, .i_hp = 100, .hp = 7}), "HP 100;HP 7;"},
        {gear(EquipSlot::Ring, {.mindmg = 3, .maxdmg = 4}), "Min Attack 3;Max Attack 4;"},
        {gear(EquipSlot::Armour, {}), ""},
        {gear(EquipSlot::Armour, {.def = 4, .j_list = {123'456'789}}), ""},
        {data().items.find(attack).value(), "Attack 6;"},
        {Item{.item_inven_type = InventoryTab::Other}, ""},
    };
    for (const auto& [item, options] : cases) {
        EXPECT_EQ(optionsOf(item), options);
    }
    // A swap subtracts by name, so there a ring's two lines are one.
    const Item ring = gear(EquipSlot::Ring, {.i_hp = 100, .hp = 7});
    EXPECT_EQ(rawItemOption(data(), game().texts, ring), (std::vector<StatLine>{{"HP", 107}}));
}

// Each number is compared with its counterpart, and a tie gets no arrow: 10 beats 9, but 20
// against 20 stays plain. A ring with attack gets none against one with defence. Main and base
// values are judged apart, so the guard's 10 loses to the enhanced 20 while its base of 10 beats
// 9.
TEST_F(ItemViewsTest, ArrowsShowOnlyWhereLikeBeatsLike) {
    const Item range{.mindmg = 10, .maxdmg = 20, .b_min = 8, .b_max = 16};
    const Item otherRange{.mindmg = 9, .maxdmg = 20, .b_min = 8, .b_max = 15};
    const Item guard{.def = 10, .b_def = 10};
    const Item enhancedGuard{.upgrade = 15, .def = 20, .b_def = 9};
    // The helper gear() puts both items of a row into the same slot, so a row differs only in its
    // stats. Where the item has no base value, the part after the bar stays empty, and a defence
    // of 30 then gets no arrow even against 10.
    const struct {
        EquipSlot slot;
        Item item;
        Item other;
        const char* values;
    } cases[] = {
        {EquipSlot::Weapon, range, otherRange, "Attack 10^~20 | Base:8~16^"},
        {EquipSlot::Weapon, range, {}, "Attack 10^~20^ | Base:8~16"},
        {EquipSlot::Ring, range, otherRange, "Attack 10^~20 | Base:8~16^"},
        {EquipSlot::Ring, range, guard, "Attack 10~20 | Base:8~16"},
        {EquipSlot::Ring, guard, enhancedGuard, "Defence 10 | Base:10^"},
        {EquipSlot::Ring, {.i_hp = 50}, {.i_hp = 40}, "HP 50^ | Base:50^"},
        {EquipSlot::Ring, {.i_hp = 50}, guard, "HP 50 | Base:50"},
        {EquipSlot::Ring,
         {.def = 2, .b_def = 2, .i_hp = 5},
         {.def = 1, .b_def = 1, .i_hp = 6},
         "Defence 2^ | Base:5"},
        {EquipSlot::Boots, enhancedGuard, guard, "Defence 20^ | Base:9"},
        {EquipSlot::Boots, {.def = 30}, guard, "Defence 30 | "},
        {EquipSlot::None, {.mindmg = 1, .maxdmg = 2, .item_kind_type = 3}, range, "Attack 1~2 | "},
    };
    for (const auto& [slot, item, other, values] : cases) {
        EXPECT_EQ(valuesOf(gear(slot, item), gear(slot, other)), values);
    }
}

TEST_F(ItemViewsTest, TheCardLeavesItsMainValueOutOfTheOptions) {
    // Five different numbers make each stat known by its value alone. A weapon leaves out its
    // damage, 1 and 2, and boots their defence, 3. The ring leaves out all three.
    const Item values{.mindmg = 1, .maxdmg = 2, .def = 3, .att = 4, .odef = 5};
    const auto stats = [](auto... stat) { return ElementsAre(Field(&StatLine::stat, stat)...); };
    // This local name hides the fixture's optionsOf(), which lists the options by another
    // function.
    const auto optionsOf = [&](EquipSlot slot) {
        return cardOptions(game().texts, gear(slot, values));
    };
    EXPECT_THAT(optionsOf(EquipSlot::Weapon), stats(3, 4, 5));
    EXPECT_THAT(optionsOf(EquipSlot::Ring), stats(4, 5));
    EXPECT_THAT(optionsOf(EquipSlot::Boots), stats(1, 2, 4, 5));
}

// Some pairs have a text of their own, such as 1 and 4. The pair 2 and 4 has none and reads as the
// mage alone, although 4 by itself means the cleric. Kind 17 is open to all heroes whatever its
// limit says.
TEST_F(ItemViewsTest, TheJobTextGoesByTheFirstMatch) {
    const std::pair<const char*, const char*> cases[] = {{"1", "(Warrior)"},
                                                         {"1,4", "(Warrior, Cleric)"},
                                                         {"4", "(Cleric)"},
                                                         {"2,4", "(Mage)"},
                                                         {"1,3", "(Rogue)"}};
    for (const auto& [limit, text] : cases) {
        EXPECT_EQ(jobText(game().texts, {.item_limit = limit}), text);
    }
    EXPECT_EQ(jobText(game().texts, {.item_kind_type = 17, .item_limit = "2"}), "(All heroes)");
}

TEST_F(ItemViewsTest, AnotherPlayersSocketsShowThatPlayersJewelsAndNeverOwnOnes) {
    const Item jewel = data().items.find(addJewel(JewelStat::Attack)).value();
    Item sword = give({.id = 1});
    sword.j_limit = {SocketShape::Star, SocketShape::Star};
    // The first idx leads to no jewel and the second to one in the player's own store. The special
    // is unknown too, and the views must still open.
    sword.j_list = {123'456'789, jewel.idx};
    sword.special = 9999;

    EXPECT_TRUE(showItem(layer, sword)->find(jewel.item_image));
    EXPECT_TRUE(itemDetailView(layer, sword)->find(jewel.item_image));
    // An empty span is not the same as leaving jewelRows out. Without it the jewels come from the
    // player's store; with it only the given rows count, so the socket is drawn as an empty frame
    // even though the store knows the idx.
    const std::span<const Item> nothing;
    EXPECT_FALSE(showItem(layer, sword, {}, {.jewelRows = nothing})->find(jewel.item_image));
    const Canvas foreign = itemDetailView(layer, sword, {.jewelRows = nothing});
    EXPECT_FALSE(foreign->find(jewel.item_image));
    EXPECT_TRUE(foreign->find("frame_star"));

    const std::array theirs{jewel};
    EXPECT_TRUE(itemDetailView(layer, sword, {.jewelRows = theirs})->find(jewel.item_image));
}

TEST_F(ItemViewsTest, ASpecialAndThreeOptionsStayAboveTheFirstSocket) {
    Item sword = give({.id = 1});
    sword.j_limit = {SocketShape::Star};
    sword.special = 1;
    sword.att = 11;
    sword.hp = 22;
    sword.mp = 33;
    const Canvas card = itemDetailView(layer, sword);
    driver().wait(500);
    // The last line lies on top. Its box has some room below the letters.
    constexpr float kBelowLetters = 5;
    // Several lines share the name "option", so the text is checked first to make sure that the
    // lowest one is measured.
    EXPECT_THAT(driver().textOf("option"), testing::HasSubstr("Attack"));
    EXPECT_LE(driver().find("option")->bounds().bottom - kBelowLetters,
              card->find("frame_star")->bounds().top);
}

// The count starts at 1 and can't go lower, so one step down and five up give 6. In the second
// sale ten steps up stop at the 6 that are left, and selling them removes the item. The gold is
// compared over both sales, 12 pieces in all.
TEST_F(ItemViewsTest, AStackIsSoldInPartAndThenWhole) {
    const Item stack = give({.id = 954, .item_num = 12});
    const std::int64_t before = gold();
    int sales = 0;
    etcItemSell(layer, scope(), stack, [&sales] { ++sales; });
    play("tap button_-1\n tap button_+5");
    EXPECT_EQ(driver().textOf("stack_sale/count"), "6 / 12");
    EXPECT_EQ(driver().textOf("stack_sale/price"), std::to_string(6 * stack.item_price));
    driver().tap("sell");
    driver().settle();
    EXPECT_EQ(data().items.find(stack.idx)->item_num, 6);

    etcItemSell(layer, scope(), data().items.find(stack.idx).value(), [&sales] { ++sales; });
    play("tap button_+10\n tap sell");
    driver().settle();
    EXPECT_FALSE(data().items.find(stack.idx));
    EXPECT_EQ(gold(), before + 12 * stack.item_price);
    EXPECT_EQ(sales, 2);
}

// The jewel still sits in item 1, so the sale is refused. The callback fails the test if it is
// called, and both the item and the gold must be as before.
TEST_F(ItemViewsTest, ARefusedSaleChangesNothing) {
    const Item socketed = data().items.find(addJewel(JewelStat::Hp)).value();
    const std::int64_t before = gold();
    etcItemSell(layer, scope(), socketed, [] { ADD_FAILURE(); });
    EXPECT_FALSE(driver().showsNode("button_+1"));
    play("tap sell\n wait text \"out of its socket\"");
    EXPECT_TRUE(data().items.find(socketed.idx));
    EXPECT_EQ(gold(), before);
}

TEST_F(ItemViewsTest, AMaterialOffersOnlyTheWaysThatLeadToIt) {
    // Each row holds an item id, whether the popup offers a way to go there, and whether it offers
    // the shop. The ok button closes each popup before the next opens, so that a button left over
    // from one can't answer for another.
    const std::tuple<int, bool, bool> cases[] = {
        {954, true, true}, {310, false, true}, {660, false, false}};
    for (const auto& [id, go, shop] : cases) {
        matItemInfo(game(), id, 0);
        EXPECT_EQ(driver().showsNode("material_info/go"), go) << id;
        EXPECT_EQ(driver().showsNode("material_info/shop"), shop) << id;
        driver().tap("ok");
    }

    // The handle tells whether the popup is still there. For item 308 the go button leaves it
    // open.
    const auto unknown = matItemInfo(game(), 308, 0);
    driver().tap("go");
    EXPECT_TRUE(unknown);
    driver().back();

    // With only the first chapter open, the way to item 970 is barred: the popup closes and a
    // message says why.
    data().progress.setOpenChapters({{{.o_chapter = 1}}});
    const auto closed = matItemInfo(game(), 970, 0);
    driver().tap("go");
    EXPECT_FALSE(closed);
    EXPECT_TRUE(driver().showsText("not reached that chapter"));
    driver().back();

    // Only the route matters here, so any page will do at its end.
    if (!game().pageTable.contains(std::string(route::MovepageScene2::kPage))) {
        game().pageTable.add<Page>(route::MovepageScene2{});
    }
    matItemInfo(game(), 955, 0);
    driver().tap("go");
    // The newest entry of the current scene is the route just taken, and it must carry the item's
    // idx so that the page knows what was looked for.
    const auto destination = game().navigation.current_scene().back().as<route::MovepageScene2>();
    EXPECT_EQ(destination.matInfo.idx, 955);
    EXPECT_EQ(destination.matInfo.stage, 0);
}

}  // namespace
}  // namespace brimhold
