#include "data/player/item_comparison.h"
#include "tests/data/device.h"

namespace brimhold {
namespace {

using namespace sample;
using testing::ElementsAre;
using testing::IsEmpty;

using Bag = Device;

TEST_F(Bag, AnItemIsScaledOnceAndCompletedFromItsKind) {
    const Json record = item(1, kSword, R"({"upgrade":1,"mindmg":100,"d_mindmg":100,
                                            "j_limit":"1,,4","j_list":"0,57"})");
    data->items.setItem(records<Item>(record));
    data->items.setItem(records<Item>(record));
    const Item sword = *data->items.find(1);
    EXPECT_EQ(sword.mindmg, 111);
    EXPECT_EQ(sword.b_min, 100);
    EXPECT_EQ(sword.name, "Smith's \"best\"");
    EXPECT_THAT(sword.j_limit, ElementsAre(SocketShape::Star, SocketShape::Circle));
    EXPECT_THAT(sword.j_list, ElementsAre(0, 57));
    EXPECT_EQ(sword, completed(fromJson<Item>(record), data->specs));
}

TEST_F(Bag, OnlyWhatArrivesInPlayForTheFirstTimeIsNew) {
    logIn(loginData().set("item", Json::list({item(1, kOre), item(2, kOre)})));
    data->items.setItem(records<Item>(Json::list({item(3, kOre), item(1, kOre)})));
    EXPECT_THAT(each(data->items.all(), &Item::idx), ElementsAre(2, 3, 1));
    EXPECT_THAT(each(data->items.all(), &Item::isnew), ElementsAre(false, true, false));
    data->items.clearNewMarks();
    EXPECT_FALSE(data->items.anyNewInBag());
}

TEST_F(Bag, OnlyWhatTheClientCannotDoWithoutCostsARecord) {
    data->items.setItem(records<Item>(
        Json::list({item(1, kOre), item(1, kOre, R"({"item_num":null,"upgrade":5})"),
                    item(2, 9999, R"({"hit":null,"j_limit":null,"unit_index":null,"def":"MAX"})"),
                    item(3, kOre, R"({"idx":null})"), "no record", item(4, kOre)})));
    EXPECT_THAT(each(data->items.all(), &Item::idx), ElementsAre(1, 2, 4));
    EXPECT_EQ(data->items.find(1)->upgrade, 0);
    EXPECT_TRUE(data->items.find(2)->isLoose());
}

TEST_F(Bag, IsFullAtAndBeyondItsCapacityCountingLooseItemsOnly) {
    data->items.setItem(
        records<Item>(Json::list({item(1, kSword, R"({"unit_index":1})"),
                                  item(2, kAttackJewel, R"({"j_item_index":1})"), item(3, kOre)})));
    EXPECT_EQ(data->items.bagRoom(), 1);
    data->items.setItem(records<Item>(item(9, kOre, R"({"item_num":0})")));
    EXPECT_EQ(data->items.bagRoom(), 1) << "a used-up stack takes no place";
    data->items.deleteItemIdx(Id{9});
    for (const int idx : {4, 5}) {
        data->items.setItem(records<Item>(item(idx, kArmour)));
        EXPECT_TRUE(data->items.isBagFull());
    }
    EXPECT_EQ(data->items.loose().size(), 3U);
    EXPECT_TRUE(data->items.hasOpenStack(kOre));
    EXPECT_FALSE(data->items.hasOpenStack(kArmour));
    EXPECT_THAT(data->items.wornBy(0), IsEmpty());
}

TEST_F(Bag, MaterialsAreCountedInTheirOwnTab) {
    data->items.setItem(records<Item>(
        Json::list({item(1, kOre, R"({"item_num":10})"), item(2, kOre, R"({"item_num":"3"})"),
                    item(3, kCraftingBlade, R"({"unit_index":1})"), item(4, kCraftingHelmet)})));
    EXPECT_EQ(data->items.itemNumCheck(kOre), 13);
    EXPECT_EQ(data->items.itemNumCheck(kCraftingBlade), 1);
    EXPECT_EQ(data->items.itemNumCheck(kCraftingHelmet), 0);
}

TEST_F(Bag, AShownItemLiesInTheBagOnlyIfItSaysSo) {
    Json record = item(1, kOre);
    EXPECT_TRUE(fromJson<Item>(record).isLoose());
    record.erase("unit_index");
    EXPECT_FALSE(fromJson<Item>(record).isLoose());
    data->items.setItem(records<Item>(record));
    EXPECT_TRUE(data->items.find(1)->isLoose()) << "what is owned and not worn lies in the bag";
}

TEST(ItemComparison, ListsSharedStatsFirstAndNegatesWhatOnlyTheSecondHas) {
    EXPECT_THAT(compare2({{"HP", 50}, {"attack", 10}}, {{"MP", 20}, {"attack", 4}}),
                ElementsAre(StatLine{"attack", 6}, StatLine{"HP", 50}, StatLine{"MP", -20}));
}

TEST(EquipmentChanges, LeavesOutWhatIsBackWhereItWas) {
    EquipmentChanges changes;
    changes.addItemBeforeInfo({.idx = 1, .unit_index = 0});
    changes.addItemInfo({.idx = 1, .unit_index = 5});
    EXPECT_EQ(changes.report().dump(), R"([{"idx":1,"unit_index":5}])");
    changes.addItemBeforeInfo({.idx = 1, .unit_index = 5});
    changes.addItemInfo({.idx = 1, .unit_index = 0});
    EXPECT_TRUE(changes.report().empty());
}

}  // namespace
}  // namespace brimhold
