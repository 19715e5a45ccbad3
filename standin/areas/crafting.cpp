// Crafting from designs, and the collection of what has been crafted.
#include "standin/area.h"
#include "standin/game/collection.h"
#include "standin/game/guide.h"
#include "standin/game/item_checks.h"

namespace brimhold::standin {
namespace {

// Turns a design, its materials and gold into a piece, and keeps count of what was crafted by item
// id in `Collection`. The collection requests work from those counts: `recordsOf` finds a set's
// crafted pieces, `collectionStatus` shows them, and `claimSetReward` pays rubies once for a full
// set. Crafting is what normally fills the counts; the veteran's account starts with some already
// made.
constexpr int kMaterialsOfDesign = 6;

// Gear that serves as a material is the one piece that the request names.
void takeMaterials(Context& c, const Row& design) {
    for (int place = 1; place <= kMaterialsOfDesign; ++place) {
        const int id = design.integer(fmt::format("d_material{}", place));
        // The first empty place ends the list, so a design must fill its places from 1 without
        // gaps.
        if (id == 0) {
            return;
        }
        if (ItemType(c.tables["Item"].at(id).integer("item_type")) != ItemType::Equipment) {
            // Other materials are taken by kind and number. For gear the number isn't read: one
            // piece goes, and only if its id is the one that the design asks for.
            takeItems(c, id, design.integer(fmt::format("d_material{}_num", place)));
        } else if (const int piece = c.form.integer("m_idx");
                   looseItem(c, piece, ItemType::Equipment).id == id) {
            removeItem(c, piece);
        } else {
            c.refuse("refused");
        }
    }
}

// The design leaves the bag, so the product always finds a place.
Json craft(Context& c) {
    // A copy, as its `idx` is still needed after the materials have been taken from the bag.
    const OwnedItem owned = looseItem(c, c.form.integer("idx"), ItemType::Design);
    const Row* design = c.tables["ItemDesign"].find({{"d_item_idx", owned.id}});
    if (design == nullptr) {
        c.refuse("refused");
    }
    takeMaterials(c, *design);
    pay(c, {RewardType::Gold, design->integer("d_gold")});
    removeItem(c, owned.idx);
    // Gathered before the product enters the bag, so that it shows what the materials left behind;
    // the product has its own record, `makeItem`.
    const Json updated = changedItems(c);

    OwnedItem piece = rollItem(c, design->integer("d_m_item_idx"), design->integer("d_class"));
    if (isGuided(c.account)) {
        spareFromBotching(c, piece);
    }
    const OwnedItem made = giveItem(c, std::move(piece));
    Json record = wire(c, made);
    record.merge(
        c.kindOf(made).record({"name", "item_image", "item_level", "item_put_type"}, c.language));
    record.set("item_id", made.id);
    // Counted by the id of the piece made; the first of its kind starts from 0 and becomes 1.
    ++c.state<Collection>().crafted[made.id];
    count(c, Deed::ItemCrafted);
    return Json::object({{"delete_item", deletedItems(c)},
                         {"update_item", updated},
                         {"makeItem", record},
                         {"personal", personal(c)}});
}

// The records of the crafted pieces of a set, by their place in the set's list.
Json recordsOf(const Collection& collection, const Row& set) {
    Json records = Json::object();
    for (int piece = 0; piece < kPiecesInSet; ++piece) {
        // The pieces of a set have consecutive ids, beginning with `first`.
        const auto crafted = collection.crafted.find(set.integer("first") + piece);
        if (crafted != collection.crafted.end()) {
            // Numbers run on through the groups of a list: group 1 begins at 1, and group 2 at
            // `kPiecesInSet` + 1.
            records.set(std::to_string((set.integer("group") - 1) * kPiecesInSet + piece + 1),
                        Json::object({{"c_cnt", crafted->second},
                                      {"reward_yn", collection.isPaid(set) ? 1 : 0}}));
        }
    }
    return records;
}

Json collectionStatus(Context& c) {
    Json status = Json::object();
    for (const Row& set : c.tables["GearSet"]) {
        // List 0 marks sets outside the collection. They give an empty record and are skipped, as
        // are sets with no crafted piece.
        const Json records =
            set.integer("list") != 0 ? recordsOf(c.state<Collection>(), set) : Json();
        if (!records.empty()) {
            status.edit(set.text("list")).set(set.text("group"), records);
        }
    }
    return status;
}

Json claimSetReward(Context& c) {
    const Row* set = c.tables["GearSet"].find(
        {{"list", c.form.integer("bGroup")}, {"group", c.form.integer("sGroup")}});
    auto& collection = c.state<Collection>();
    // The test for null must come first, as the others read the row. The size counts different
    // pieces, so two copies of one piece don't fill another's place.
    if (set == nullptr || set->integer("list") == 0 ||
        recordsOf(collection, *set).size() < kPiecesInSet) {
        c.refuse("bag.setIncomplete");
    }
    if (collection.isPaid(*set)) {
        c.refuse("alreadyTaken");
    }
    // Recorded before the reply is built, so `alldata` already shows the set as paid.
    collection.paidSets.push_back(set->integer("look"));
    grant(c, {RewardType::Ruby, set->integer("rubies")});
    return Json::object({{"alldata", collectionStatus(c)},
                         {"c_reward", set->integer("rubies")},
                         {"personal", personal(c)}});
}

// One set waits to be claimed, one is paid, and some are begun.
void fillVeteranCollection(Context& c) {
    struct Begun {
        int list;
        int group;
        int pieces;
    };
    constexpr Begun kBegun[] = {
        {1, 1, kPiecesInSet}, {1, 2, 6}, {1, 3, kPiecesInSet}, {1, 14, 3}, {2, 1, 4}};
    // This is a set's `look`, the number that `claimSetReward` records, and not its group.
    constexpr int kPaidSet = 23;
    auto& collection = c.state<Collection>();
    for (const auto& [list, group, pieces] : kBegun) {
        // The result is dereferenced untested, so each list and group named above must exist in
        // `GearSet`.
        const int first =
            c.tables["GearSet"].find({{"list", list}, {"group", group}})->integer("first");
        for (int piece = 0; piece < pieces; ++piece) {
            collection.crafted[first + piece] = 1;
        }
    }
    collection.paidSets = {kPaidSet};
}

}  // namespace

void addCraftingArea(Areas& areas) {
    areas.on("/game/item/makeItem_new", craft);
    areas.on("/game/item/getCollectionListUser", collectionStatus);
    areas.on("/game/item/getCollectionRewardUser", claimSetReward);
    areas.onVeteran.push_back(fillVeteranCollection);
}

}  // namespace brimhold::standin
