// Whether everything that the game names can be had somewhere, and no trick earns without end.
#include <gmock/gmock.h>

#include <set>

#include "core/text/text.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/collection.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

// So often that a drop which is not seen does not exist.
constexpr int kTries = 600;

using Ids = std::set<int>;

// Both ends count, and ids below 1 are left out: 3 to 5 adds three ids, while 0 to 0, a lot
// without items, adds none because the loop starts at 1.
void addRange(Ids& ids, int first, int last) {
    for (int id = std::max(1, first); id <= last; ++id) {
        ids.insert(id);
    }
}

// Finds drops by rolling them, not by reading the tables. Of each chapter the stage numbered
// kStagesPerChapter is rolled, so a drop that exists only in earlier stages would not be noted.
// Rewards of the ruins stand in fixed columns and need no rolls.
Ids itemsWon(Context& c) {
    Ids won;
    const auto note = [&won](const Spoils& spoils) {
        for (const OwnedItem& item : spoils.items) {
            won.insert(item.id);
        }
    };
    for (int attempt = 0; attempt < kTries; ++attempt) {
        for (int chapter = 1; chapter <= c.tables["DungeonSet"].size(); ++chapter) {
            note(rollStageSpoils(c, chapter, kStagesPerChapter));
        }
        for (int floor = 1; floor <= c.tables["TopStat"].size(); ++floor) {
            note(rollTowerSpoils(c, floor));
        }
    }
    for (const Row& ruin : c.tables["NineInfo"]) {
        won.insert({ruin.integer("reward_drop_item1"), ruin.integer("reward_drop_item2")});
    }
    return won;
}

Ids itemsSoldOrDrawn(const Tables& tables) {
    Ids ids;
    for (const Row& product : tables["ShopProduct"]) {
        ids.insert(product.integer("s_item_id"));
    }
    for (const char* draws : {"ShopPrize", "LegendBox"}) {
        for (const Row& lot : tables[draws]) {
            addRange(ids, lot.integer("first"), lot.integer("last"));
        }
    }
    return ids;
}

// Adds what the forge makes of these, again and again until there is nothing new.
void addItemsMade(const Tables& tables, Ids& ids) {
    // A design can be used when the design itself and its materials are at hand. A material of 0
    // is an empty place: with 5, 0, 0, 0, 0, 0 the design and item 5 are enough.
    const auto canMake = [&ids](const Row& design) {
        bool complete = ids.contains(design.integer("d_item_idx"));
        for (int place = 1; place <= 6; ++place) {
            const int material = design.integer(fmt::format("d_material{}", place));
            complete = complete && (material == 0 || ids.contains(material));
        }
        return complete;
    };
    // One pass may make a material for a design that stands earlier in the table, so passes repeat
    // until one adds nothing. The set only grows and the tables are finite, so this ends.
    for (std::size_t before = 0; before != ids.size();) {
        before = ids.size();
        for (const Row& design : tables["ItemDesign"]) {
            if (canMake(design)) {
                ids.insert(design.integer("d_m_item_idx"));
            }
        }
        for (const Row& kind : tables["Item"]) {
            const int id = kind.integer("item_idx");
            // A jewel whose level has a row in JewelEnhance can be merged into the next id, as 316
            // into 317.
            if (kind.integer("item_jc") != 0 && ids.contains(id) &&
                tables["JewelEnhance"].has(kind.integer("item_level"))) {
                ids.insert(id + 1);
            }
        }
    }
}

TEST_F(Beginner, EveryItemCanBeHad) {
    server.withAccount([](Context& c) {
        c.account.p_tutorial = kLastTutorialStep;
        c.account.items.clear();  // What the player has comes last.
        Ids ids = itemsWon(c);
        // The shop sells these too, but their descriptions name the place where they are won.
        Ids materials;
        addRange(materials, 954, kTowerCrest);
        addRange(materials, 1419, kEssence);
        // This must come before the merge below, after which the shop's stock would hide a drop
        // that is gone.
        EXPECT_THAT(ids, testing::IsSupersetOf(materials));

        ids.merge(itemsSoldOrDrawn(c.tables));
        // The forge comes last, since it may use what was won, bought or drawn.
        addItemsMade(c.tables, ids);
        std::vector<std::string> missing;
        for (const Row& kind : c.tables["Item"]) {
            // An id that is free has no price.
            if (kind.integer("item_price") != 0 && !ids.contains(kind.integer("item_idx"))) {
                // Gathering the names first makes one failure list all missing items.
                missing.push_back(
                    fmt::format("{} {}", kind.integer("item_idx"), kind.text("name")));
            }
        }
        EXPECT_THAT(missing, testing::IsEmpty());
    });
}

TEST_F(Veteran, ExplorersFindEveryKindOfJewel) {
    server.withAccount([](Context& c) {
        const int explorer = c.account.heroes.front().unit_idx;
        Ids stats;
        for (int attempt = 0; attempt < 3 * kTries; ++attempt) {
            c.account.items.clear();
            // Marks the hero as exploring with a friend, so that the reward can be fetched without
            // sending it out first. This needs an account with at least one hero and one friend.
            c.hero(explorer).isinquiry = c.account.friends.front().p_idx;
            play(c, "/game/inquiry/compensation_new", fmt::format("unitIdx={}", explorer));
            for (const OwnedItem& jewel : c.account.items) {
                // The item's kind leads by item_jc to its jewel, whose j_stat is noted. The bag
                // was emptied before the trip, so what lies in it now is its reward.
                stats.insert(
                    c.tables["Jewel"].at(c.kindOf(jewel).integer("item_jc")).integer("j_stat"));
            }
        }
        EXPECT_EQ(stats.size(), c.tables["JewelKind"].size());
    });
}

TEST_F(Beginner, EveryShopButtonLeadsToTheThing) {
    server.withAccount([](Context& c) {
        // Item types that are not in this map are not checked. The tab is part of the search
        // below, so an item sold in another tab does not count.
        const std::map<ItemType, int> tabs{{ItemType::Material, 5}, {ItemType::ShopItem, 1}};
        for (const Row& kind : c.tables["Item"]) {
            const int id = kind.integer("item_idx");
            const auto tab = tabs.find(ItemType(kind.integer("item_type")));
            // Evolution stones have another button, and an id that is free has no price.
            const bool isStone = id >= kFirstEvolutionStone && id < kSweepTicket;
            if (tab != tabs.end() && !isStone && kind.integer("item_price") != 0) {
                const Row* product =
                    c.tables["ShopProduct"].find({{"s_item_id", id}, {"tab", tab->second}});
                EXPECT_TRUE(product != nullptr) << kind.text("name");
            }
        }

        // The button beside an empty socket leads to the chests of this tab.
        constexpr int kChestTab = 3;
        Ids shapes;
        for (const Row& lot : c.tables["ShopPrize"]) {
            // The first id of a lot stands for the whole lot, so its jewels are taken to share a
            // shape. A lot that starts at 0 has no item to look up.
            const int jewel = lot.integer("first") == 0
                                  ? 0
                                  : c.tables["Item"].at(lot.integer("first")).integer("item_jc");
            if (jewel != 0 &&
                c.tables["ShopOffer"].at(lot.integer("kind")).integer("tab") == kChestTab) {
                shapes.insert(c.tables["Jewel"].at(jewel).integer("j_type"));
            }
        }
        // The set is sorted, so this asks for exactly the four shapes: a missing one fails, and so
        // does a fifth.
        EXPECT_THAT(shapes, testing::ElementsAre(1, 2, 3, 4));
    });
}

TEST_F(Beginner, TheBagCanBeExtendedToItsFullSize) {
    server.withAccount([](Context& c) {
        constexpr int kFullBag = 100;  // The client offers no extension from there on.
        EXPECT_LT(c.account.p_inventory, kFullBag);
        // With rubies at the limit the price cannot be what stops the loop. A refusal before the
        // full size would throw and fail the test.
        c.account.ruby = kIntLimit;
        while (c.account.p_inventory < kFullBag) {
            play(c, "/game/main/inventoryExtend", "");
        }
        EXPECT_THROW(play(c, "/game/main/inventoryExtend", ""), Refusal);
    });
}

TEST_F(Beginner, EveryHeroAndDragonCanBeHadAndEveryTrophyWon) {
    server.withAccount([](Context& c) {
        // All chapters cleared and full purses leave just a hero's own conditions as a ground for
        // refusal.
        c.account.stagesCleared.assign(c.tables["DungeonSet"].size(), kStagesPerChapter);
        c.account.gold = c.account.honor = kIntLimit;
        for (const Row& kind : c.tables["Unit"]) {
            const int hero = kind.integer("s_idx");
            if (std::ranges::count(c.account.heroes, hero, &OwnedHero::u_idx) > 0) {
                continue;
            }
            // Heroes that friends bring are added directly, for this test does not try to hire
            // them.
            if (c.tables["FriendPrize"].find({{"hero", hero}}) != nullptr) {
                addHero(c, hero);
            } else {
                EXPECT_NO_THROW(play(c, "/game/hero/heroEmploy", fmt::format("idx={}&lv=0", hero)))
                    << kind.text("s_name");
            }
        }
        for (const Row& kind : c.tables["Pet"]) {
            const int stars = kind.integer("pet_class");
            // An egg fits when it is on offer and its range holds the dragon's stars: one from 2
            // to 4 covers 3.
            EXPECT_THAT(c.tables["PetGacha"].where([stars](const Row& egg) {
                return egg.integer("open_yn") == 1 && egg.integer("low_class") <= stars &&
                       stars <= egg.integer("high_class");
            }),
                        testing::Not(testing::IsEmpty()))
                << kind.text("pet_name");
        }

        // What can be done only so often.
        const std::map<std::string, std::int64_t> bounds{
            {nameOf(Deed::HeroHired), c.account.deeds[nameOf(Deed::HeroHired)]},
            {nameOf(Deed::ChapterCleared), c.tables["DungeonSet"].size()}};
        for (const Row& trophy : c.tables["Achievement"]) {
            const auto bound = bounds.find(trophy.text("deed"));
            // A deed without a bound can be repeated at will. For the others the last target,
            // taken as the highest, must be within reach: with 12 chapters a target of 13 would
            // fail.
            EXPECT_TRUE(bound == bounds.end() ||
                        splitInts(trophy.text("targets")).back() <= bound->second)
                << trophy.text("subject");
        }
    });
}

TEST_F(Veteran, NoTrickEarnsWithoutEnd) {
    server.withAccount([](Context& c) {
        // A refill of AP costs rubies, so battles that were won before must not bring any.
        const std::string party = fmt::format("unitArr=[{},0,0,0]", c.account.heroes[0].unit_idx);
        const std::int64_t rubies = c.account.ruby;
        for (int battle = 0; battle < 100; ++battle) {
            // The AP are put back for nothing here, so that the hundred battles differ from real
            // play in this cost alone and any ruby won would show.
            c.account.ap.points = c.account.ap.maximum;
            play(c, "/game/battle/dungeonSet_new", "c=1&s=10&" + party);
            play(c, "/game/battle/getData_new", party);
        }
        EXPECT_EQ(c.account.ruby, rubies);

        const Table& products = c.tables["ShopProduct"];
        constexpr int kPaidInGold = 2;
        for (const Row& product : products) {
            if (product.integer("s_item_id") != 0 &&
                product.integer("s_price_type") == kPaidInGold) {
                // The price must be above the item's own price, not equal to it, so that buying
                // for gold and selling again loses gold each time.
                EXPECT_GT(product.integer("s_price"),
                          c.tables["Item"].at(product.integer("s_item_id")).integer("item_price"))
                    << product.text("s_name");
            }
        }
        for (const Row& egg : c.tables["PetGacha"]) {
            const Row* ticket = products.find({{"s_item_id", egg.integer("use_ticket")}});
            ASSERT_NE(ticket, nullptr);
            // The ticket costs as much as the egg does directly, so neither way is a bargain.
            EXPECT_EQ(ticket->integer("s_price"), egg.integer("spend_amount"));
        }
    });
}

// Who plays daily opens four to seven boxes a week. This player crafts from every other design at
// once.
TEST_F(Veteran, TheLegendBoxCompletesASetOfDesignsInAFewMonths) {
    constexpr int kPlayers = 200;
    server.withAccount([](Context& c) {
        c.account.spirit = kIntLimit;
        for (const char* name : {"Dragonlord's", "Dawnbringer's"}) {
            const Row& set = *c.tables["GearSet"].findText("name", name);
            std::vector<int> boxes(kPlayers);
            // Each element is one player, who starts with an empty bag and no crafted gear. The
            // inner loop counts the boxes opened until each piece of the set has been had.
            for (int& opened : boxes) {
                std::map<int, int>& crafted = c.state<Collection>().crafted;
                crafted.clear();
                c.account.items.clear();
                for (Ids had; had.size() < kPiecesInSet; ++opened) {
                    // play builds its own Context from the account, so changes made to this
                    // Context's Collection must be stored there first or the draw would not see
                    // them.
                    c.storeStates();
                    play(c, "/game/arena/legend_box_new", "");
                    // The designs of a set have consecutive ids, so the difference is the piece's
                    // number. The first design of an even piece counts as crafted, and later
                    // copies do not count again. Even pieces and foreign items leave the bag,
                    // while odd ones stay: piece 2 is crafted and removed, piece 3 is kept.
                    std::erase_if(c.account.items, [&](const OwnedItem& item) {
                        const int piece = item.id - set.integer("design");
                        const bool isOfSet = piece >= 0 && piece < kPiecesInSet;
                        if (isOfSet && had.insert(piece).second && piece % 2 == 0) {
                            ++crafted[set.integer("first") + piece];
                        }
                        return !isOfSet || piece % 2 == 0;
                    });
                }
            }
            std::ranges::sort(boxes);
            // Of 200 sorted players, index 100 is the median and index 180 the ninth tenth. At
            // four to seven boxes a week, 70 boxes take 10 to about 18 weeks and 90 about 13 to
            // 23.
            EXPECT_LE(boxes[kPlayers / 2], 70) << name;
            EXPECT_LE(boxes[kPlayers * 9 / 10], 90) << name;
        }
    });
}

}  // namespace
}  // namespace brimhold::standin
