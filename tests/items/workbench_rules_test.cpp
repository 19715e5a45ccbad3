/*
 * Checks the rules behind the workbench pages as plain calls on hand-made items, with no client or
 * server. The cases sit on the edges where a rule turns: ties in the sort order, the first and
 * last second of a sale, and a stack that runs empty. Several tests change one object step by
 * step, so their expectations depend on the order of the lines.
 */
#include <gmock/gmock.h>

#include "items/draw/offer.h"
#include "items/enhance/rules.h"
#include "items/jewels/jewel_choice.h"
#include "items/workbench/stock.h"

namespace brimhold::items {
namespace {

using testing::ElementsAre;

// Takes one member from each item and keeps the order, so a whole list can be compared by idx or
// by count alone.
template <class Value>
std::vector<Value> column(const std::vector<Item>& items, Value Item::*member) {
    std::vector<Value> values;
    for (const Item& item : items) {
        values.push_back(item.*member);
    }
    return values;
}

TEST(Stock, ListsByClassAndThenByTheLevelAsText) {
    using enum ItemClass;
    // Green falls below the asked class and is dropped, and Violet comes first. Among the blue
    // ones levels sort downwards as text, so "9" stands before "45" and "12"; at equal levels +10
    // stands before +2.
    const std::vector<Item> gear{{.idx = 1, .item_class = Blue, .item_level = 12},
                                 {.idx = 2, .item_class = Blue, .upgrade = 2, .item_level = 45},
                                 {.idx = 3, .item_class = Blue, .item_level = 9},
                                 {.idx = 4, .item_class = Green, .item_level = 90},
                                 {.idx = 5, .item_class = Blue, .upgrade = 10, .item_level = 45},
                                 {.idx = 6, .item_class = Violet, .item_level = 1}};
    EXPECT_THAT(column(listGear(gear, Blue), &Item::idx), ElementsAre(6, 3, 5, 2, 1));
}

TEST(Stock, GivesTheFirstWarningThatHoldsForAnyOfTheGoods) {
    // The order of this list is the ranking: the first entry whose risk is met by at least one
    // item wins.
    const SaleWarning warnings[] = {{SaleRisk::Jewel, {.key = "jewel"}},
                                    {SaleRisk::Rare, {.key = "rare"}},
                                    {SaleRisk::Enhanced, {.key = "enhanced"}},
                                    {SaleRisk::None, {.key = "none"}}};
    std::vector<Item> goods{{.item_class = ItemClass::Green, .j_list = {0, 0}}};
    EXPECT_EQ(saleWarning(goods, warnings).key, "none");
    // Without the None entry nothing matches plain goods, and the result is an empty TextId.
    EXPECT_EQ(saleWarning(goods, std::span(warnings).first(3)), TextId());
    goods.push_back({.upgrade = 3});
    EXPECT_EQ(saleWarning(goods, warnings).key, "enhanced");
    goods.insert(goods.begin(), Item{.item_class = ItemClass::Blue});
    EXPECT_EQ(saleWarning(goods, warnings).key, "rare");
    // One filled socket is enough, even the second. The item stands last among the goods and still
    // decides, because the warnings are ranked and the goods are not.
    goods.push_back({.j_list = {0, 17}});
    EXPECT_EQ(saleWarning(goods, warnings).key, "jewel");
}

TEST(StatPreview, PicksTheMainValueOfTheSlotAndRoundsUp) {
    using enum StatPreview::Stat;
    Item item{.mindmg = 105,
              .maxdmg = 126,
              .def = 53,
              .b_min = 100,
              .b_max = 120,
              .b_def = 50,
              .i_hp = 30};
    // Changes the shared item before each call, so the values set to 0 further down hold for the
    // later calls too.
    const auto in = [&item](EquipSlot slot) {
        item.item_put_type = slot;
        return previewStat(item, 105, 110);
    };
    // The second text fits a product in double precision that is rounded up: 100 * 1.1 comes out
    // slightly above 110 and gives 111, while 120 * 1.1 gives 132. In the same way 50 * 1.1
    // becomes 56.
    const StatPreview attack{Attack, "105 ~ 126", "111 ~ 132"};
    const StatPreview defence{Defence, "53", "56"};
    EXPECT_EQ(in(EquipSlot::Weapon), attack);
    EXPECT_EQ(in(EquipSlot::Shield), defence);
    // A ring has no fixed main value: health comes first, then attack once i_hp is 0, then defence
    // once b_min is 0 as well.
    EXPECT_EQ(in(EquipSlot::Ring), (StatPreview{Hp, "32", "33"}));
    item.i_hp = 0;
    EXPECT_EQ(in(EquipSlot::Ring), attack);
    item.b_min = 0;
    EXPECT_EQ(in(EquipSlot::Ring), defence);
}

TEST(JewelChoice, CountsWhatIsLeftOfEachStack) {
    const std::vector<Item> bag{{.idx = 1, .item_num = 1, .item_level = 10},
                                {.idx = 2, .item_num = 2, .item_level = 2},
                                {.idx = 3, .item_num = 5, .item_level = 2}};
    JewelChoice choice;
    choice.listAll(bag);
    // Levels rise as numbers here; as text, 10 would stand before 2.
    EXPECT_THAT(column(choice.stacks(), &Item::idx), ElementsAre(2, 3, 1));

    // The chosen jewel uses one piece of its own stack, so stack 2 has 1 left, and the level 10
    // stack drops out of the list.
    choice.choose(bag[1], bag);
    // A braced list is evaluated from left to right, so the picks happen as written. The third
    // fails because stack 2 is empty, the fifth because three are already picked.
    const std::vector taken{choice.pick(3), choice.pick(2), choice.pick(2), choice.pick(3),
                            choice.pick(3)};
    EXPECT_THAT(taken, ElementsAre(true, true, false, true, false));
    EXPECT_THAT(column(choice.stacks(), &Item::item_num), ElementsAre(0, 3));
    // Takes a position among the picks, not an idx: position 1 is the piece from stack 2, which
    // goes back there.
    choice.unpick(1);
    EXPECT_THAT(choice.picks(), ElementsAre(3, 3));
    EXPECT_THAT(column(choice.stacks(), &Item::item_num), ElementsAre(1, 3));

    // A jewel in a socket belongs to no stack.
    choice.choose({.idx = 9, .item_level = 2}, bag);
    EXPECT_THAT(column(choice.stacks(), &Item::item_num), ElementsAre(2, 5));
    EXPECT_FALSE(choice.tookLastPiece);
    // The only piece becomes the target, so its stack leaves the list, unlike one emptied by
    // picks, which stays with a count of 0.
    choice.choose(bag[0], bag);
    EXPECT_TRUE(choice.stacks().empty() && choice.tookLastPiece);
}

TEST(DrawOffer, TheSalePriceHoldsOnlyInsideItsWindow) {
    const DrawOffer offer{.price = 10,
                          .price_ten = 90,
                          .sale = 8,
                          .sale_ten = 72,
                          .sale_start = 100,
                          .sale_end = 200};
    // Both ends of the window are outside it: 100 and 200 cost the full price, 101 and 199 the
    // reduced one. The ten-fold prices are 9 times the single ones, 90 and 72, so one factor
    // checks both. The first pair spells out its type so that the bare braces can follow.
    for (const auto& [now, single] :
         {std::pair{50, 10}, {100, 10}, {101, 8}, {199, 8}, {200, 10}}) {
        EXPECT_EQ(offer.priceOf(DrawSize::Single, now), single) << now;
        EXPECT_EQ(offer.priceOf(DrawSize::Ten, now), 9 * single) << now;
    }
}

}  // namespace
}  // namespace brimhold::items
