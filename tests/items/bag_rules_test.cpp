/*
 * Checks the rules of the bag, of crafting and of the collection book without starting the game.
 * Most cases build items, recipes or gauges by hand and test both sides of a limit. The crafting
 * gauges have to be struck until they rest before a grade or value is read from them, which a
 * small helper does. Other tests compare lists written in the code with the game's data tables, so
 * a change on one side alone makes them fail.
 */
#include <gmock/gmock.h>

#include "data/player/heroes.h"
#include "items/collection/collection_book.h"
#include "items/crafting/recipes.h"
#include "items/inventory/bag_rules.h"
#include "standin/folders.h"
#include "standin/tables/table.h"

namespace brimhold::items {
namespace {

using enum ItemClass;

TEST(BagRules, SortingPutsEquipmentJewelsDesignsAndTheRestInTheirOwnOrders) {
    const auto item = [](int idx, InventoryTab tab, int id, ItemClass itemClass, int level,
                         ItemType type = {}) {
        return Item{.idx = idx,
                    .id = id,
                    .item_class = itemClass,
                    .item_level = level,
                    .item_type = type,
                    .item_inven_type = tab};
    };
    using enum InventoryTab;
    // The list is written in the order expected. Equipment goes by class before level, so a Brown
    // item of level 10 stands ahead of a Blue one of level 1. Jewels put the higher level first,
    // and among designs Violet precedes Blue.
    const std::vector<Item> sorted{item(1, Equipment, 90, Brown, 9),
                                   item(2, Equipment, 91, Brown, 9),
                                   item(3, Equipment, 5, Brown, 10),
                                   item(4, Equipment, 1, Blue, 1),
                                   item(6, Jewels, 400, Brown, 10),
                                   item(5, Jewels, 401, Brown, 9),
                                   item(7, Jewels, 399, Brown, 9),
                                   item(8, Other, 900, Violet, 50, ItemType::Design),
                                   item(9, Other, 800, Blue, 2, ItemType::Design),
                                   item(10, Other, 700, Blue, 11, ItemType::Design),
                                   item(11, Other, 308, Brown, 5),
                                   item(12, Other, 1626, Orange, 1)};
    // Turning round a list of twelve leaves no item in its right place, so a sort that does
    // nothing cannot pass.
    std::vector<Item> bag(sorted.rbegin(), sorted.rend());
    sortBag(bag);
    EXPECT_EQ(bag, sorted);
}

TEST(BagRules, WearingNeedsTheJobAndTheLevel) {
    const Hero cleric{.u_lev = 10, .s_job = Job::Cleric};
    EXPECT_EQ(wearable({.item_level = 10, .item_limit = "1,4"}, cleric), Wearable::Yes);
    EXPECT_EQ(wearable({.item_level = 11, .item_limit = "1,4"}, cleric), Wearable::LevelTooLow);
    // Both the job and the level are wrong here, and the job is what gets reported.
    EXPECT_EQ(wearable({.item_level = 11, .item_limit = "2"}, cleric), Wearable::WrongJob);
}

TEST(BagRules, EachExtensionCostsMore) {
    EXPECT_EQ(extensionCost(16), 5);
    EXPECT_EQ(extensionCost(96), 105);
}

TEST(Recipes, OnlyAFirstMaterialOutsideThePlainRangesIsAPiece) {
    // These are the two ends of the ranges 310 to 315, 954 to 993 and 1419 to 1433. The second
    // loop takes the numbers just outside them.
    for (const int id : {310, 315, 954, 993, 1419, 1433}) {
        // 660 lies outside the ranges as well, but as a second material it does not count.
        EXPECT_FALSE((Recipe{.ingredients = {{id}, {660}}}.consumesPiece())) << id;
    }
    for (const int id : {309, 316, 953, 994, 1418, 1434}) {
        EXPECT_TRUE(Recipe{.ingredients = {{id}}}.consumesPiece()) << id;
    }
}

// Strikes until the gauge rests, and returns how often it moved.
int strikeOut(QualityGauge& gauge) {
    int strikes = 0;
    // The limit of 100 keeps a gauge that never rests from hanging the test. The strike that finds
    // it at rest is not counted.
    while (strikes < 100 && gauge.strike(0.1)) {
        ++strikes;
    }
    return strikes;
}

TEST(CraftingQuality, TheGradeFollowsWhereTheValueLiesInItsRange) {
    // In a range of 0 to 10, a roll up to 1 is Bad, 2 to 4 Fair, 5 to 8 Good, and 9 Masterwork. A
    // roll below the range is Bad too.
    const std::pair<int, Quality> cases[] = {
        {-5, Quality::Bad}, {1, Quality::Bad},  {2, Quality::Fair},      {4, Quality::Fair},
        {5, Quality::Good}, {8, Quality::Good}, {9, Quality::Masterwork}};
    for (const auto& [rolled, quality] : cases) {
        QualityGauge gauge(MainValue::Defence, {0, 10}, rolled);
        strikeOut(gauge);
        EXPECT_EQ(qualityOf({&gauge, 1}), quality) << rolled;
    }
    // The figures fit a factor of 1.4 with the fraction cut off: 100 gives 140, and 45 gives 62
    // because the product falls just short of 63 in floating point.
    EXPECT_EQ(scaleByClass({45, 100}, Blue), (ValueRange{62, 140}));
    EXPECT_FALSE(isWorthAnnouncing(Blue, Quality::Good));
    EXPECT_TRUE(isWorthAnnouncing(Blue, Quality::Masterwork));
    EXPECT_TRUE(isWorthAnnouncing(Violet, Quality::Bad));
}

TEST(CraftingQuality, EveryGaugeComesToRest) {
    // Three awkward ranges: one without width, where a plain division would be by zero, one with
    // its ends swapped, and one whose value lies far beyond the top.
    for (QualityGauge gauge :
         {QualityGauge(MainValue::Hp, {10, 10}, 10), QualityGauge(MainValue::Hp, {20, 10}, 30),
          QualityGauge(MainValue::Hp, {10, 20}, 2'000'000'000)}) {
        // Staying at 11 or fewer shows that the gauge stopped by itself and not at the helper's
        // limit of 100.
        EXPECT_LE(strikeOut(gauge), 11);
        EXPECT_TRUE(std::isfinite(gauge.ratio()));
    }
}

TEST(CraftingQuality, AnAccessoryIsMeasuredByWhatItHas) {
    const ItemSpec kind{.item_pdef_min = 5, .item_pdef_max = 10};
    Item ring{.item_class = Blue, .i_hp = 500, .item_put_type = EquipSlot::Ring};
    std::vector<QualityGauge> gauges = craftingGauges(ring, kind);
    ASSERT_EQ(gauges.size(), 1);
    strikeOut(gauges[0]);
    // The kind gives 5 to 10 and the Blue ring is measured from 14 to 28, which is 2.8 times as
    // much. Its 500 hp count as 20, so gauge and item do not use the same unit.
    EXPECT_EQ(gauges[0].range(), (ValueRange{14, 28}));
    EXPECT_EQ(gauges[0].current(), 20);

    // Once the ring has defence, the first gauge measures that instead of hp.
    ring.b_def = 7;
    EXPECT_EQ(craftingGauges(ring, kind).at(0).measures(), MainValue::Defence);
    ring.b_min = ring.b_max = 3;
    // The attack values add a second gauge, but the hp still on the ring does not add a third.
    EXPECT_EQ(craftingGauges(ring, kind).size(), 2);
}

TEST(CollectionBook, AGroupIsPaidOrClaimableOnlyWithAllFourteenRecords) {
    const CollectionGroup group = collectionGroup(CollectionList::Rare, 14);
    // Builds a reply with the given number of equal records, nested by list, group and item
    // number, where this group's items start at 183.
    const auto status = [&](int count, const Json& record) {
        Json records;
        for (int place = 0; place < count; ++place) {
            records.edit("1").edit("14").set(std::to_string(183 + place), record);
        }
        return fromJson<CollectionStatus>(records);
    };
    const Json collected = Json::object({{"c_cnt", "1"}, {"reward_yn", "0"}});
    EXPECT_EQ(status(13, collected).state(group), GroupState::Incomplete);
    EXPECT_EQ(status(14, collected).state(group), GroupState::Claimable);

    const CollectionStatus paid = status(14, Json::object({{"reward_yn", "1"}}));
    EXPECT_EQ(paid.state(group), GroupState::Paid);
    // Paid records carry no count, so nothing reads as collected, yet the group is still paid and
    // its entries still count as recorded.
    EXPECT_EQ(paid.collected(group), 0);
    EXPECT_TRUE(paid.isRecorded(group, group.entries[0]));
}

TEST(CollectionBook, AgreesWithTheGameData) {
    const standin::Tables tables(standin::gameDataFolder());
    int groups = 0;
    for (const auto list :
         {CollectionList::Rare, CollectionList::Epic, CollectionList::Legendary}) {
        for (int number = 1; number <= groupCount(list); ++number, ++groups) {
            const CollectionGroup group = collectionGroup(list, number);
            const standin::Row* set =
                tables["GearSet"].find({{"list", codeOf(list)}, {"group", number}});
            // Stops the test here, because the row is read through this pointer right below.
            ASSERT_NE(set, nullptr);
            EXPECT_EQ(group.reward(), set->number("rubies"));
            EXPECT_EQ(group.entries.at(0).c_item_idx, set->integer("first"));
            for (const CollectionEntry& entry : group.entries) {
                EXPECT_EQ(tables["Item"].at(entry.c_item_idx).text("item_image"), entry.c_title);
                // The number of the design is checked in both directions: the design must exist,
                // and it must make this very item.
                const standin::Row* design =
                    tables["ItemDesign"].find({{"d_item_idx", entry.c_make_idx}});
                ASSERT_NE(design, nullptr) << entry.c_title;
                EXPECT_EQ(design->integer("d_m_item_idx"), entry.c_item_idx);
            }
        }
    }
    // The loops start from the book and cannot notice a set that only the tables have. Comparing
    // the totals does.
    EXPECT_EQ(groups, tables["GearSet"]
                          .where([](const standin::Row& set) { return set.integer("list") != 0; })
                          .size());
}

TEST(EquipSlots, AgreeWithTheGameData) {
    const standin::Tables tables(standin::gameDataFolder());
    using enum EquipSlot;
    // Pairs an item kind from the tables with the slot it is worn in, and looks up one item of
    // that kind.
    const std::pair<int, EquipSlot> slotsByKind[] = {
        {2, Weapon}, {6, Shield}, {7, Helmet}, {8, Armour}, {9, Boots}, {16, Necklace}, {17, Ring}};
    for (const auto& [kind, slot] : slotsByKind) {
        EXPECT_EQ(tables["Item"].find({{"item_kind_type", kind}})->integer("item_put_type"),
                  codeOf(slot))
            << kind;
    }
}

}  // namespace
}  // namespace brimhold::items
