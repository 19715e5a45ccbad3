// The bag: wearing, selling, sockets and exchanges; crafting and the collection.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kSmallestBag = 16;
constexpr int kLargestBag = 120;
constexpr int kSlotsOfExtension = 4;
constexpr int kRubiesForEachExtension = 5;

constexpr int kStonesToCompose = 10;
constexpr int kBestEvolutionStone = kFirstEvolutionStone + 3;

Json bagChanges(Context& c) {
    return Json::object(
        {{"item", changedItems(c)}, {"delete", deletedItems(c)}, {"personal", personal(c)}});
}

ItemType typeOf(const Context& c, const OwnedItem& item) {
    return ItemType(c.kindOf(item).integer("item_type"));
}

OwnedItem& looseItem(Context& c, int idx, ItemType type) {
    OwnedItem& item = c.item(idx);
    if (!item.isLoose() || typeOf(c, item) != type) {
        c.refuse("refused");
    }
    return item;
}

Json sellItems(Context& c) {
    for (const auto& [idx, number] : c.form.counts("item")) {
        const OwnedItem item = c.item(idx);
        if (item.j_item_index != 0) {
            c.refuse("bag.inUse");
        }
        removeItem(c, idx, number);
        grant(c, {RewardType::Gold, c.kindOf(item).integer("item_price") * number});
        count(c, Deed::ItemSold, number);
    }
    return bagChanges(c);
}

void setWearer(const Context& c, OwnedItem& item, int unit_idx) {
    item.unit_index = unit_idx;
    item.update_date = c.now;
}

// Whatever lies in the slot comes off, whether or not the client named it.
Json wearItem(Context& c) {
    const Json action = c.form.json("actionArr");
    const OwnedHero& hero = c.hero(action["unit_idx"].asInt());
    OwnedItem& item = looseItem(c, action["unitInsert"][0].asInt(), ItemType::Equipment);
    if (!canWear(c, hero, c.kindOf(item))) {
        c.refuse("bag.cannotWear");
    }
    const int slot = c.kindOf(item).integer("item_put_type");
    for (OwnedItem& worn : c.account.items) {
        if (worn.unit_index == hero.unit_idx && c.kindOf(worn).integer("item_put_type") == slot) {
            setWearer(c, worn, 0);
        }
    }
    setWearer(c, item, hero.unit_idx);
    return bagChanges(c);
}

Json releaseItem(Context& c) {
    OwnedItem& item = c.item(c.form.integer("idx"));
    if (item.unit_index == 0) {
        c.refuse("refused");
    }
    requireBagPlaces(c);
    setWearer(c, item, 0);
    return bagChanges(c);
}

Json extendBag(Context& c) {
    if (c.account.p_inventory >= kLargestBag) {
        c.refuse("atTheTop");
    }
    const int extensions = (c.account.p_inventory - kSmallestBag) / kSlotsOfExtension + 1;
    pay(c, {RewardType::Ruby, extensions * kRubiesForEachExtension});
    c.account.p_inventory += kSlotsOfExtension;
    return Json::object({{"personal", personal(c)}});
}

const Row& jewelRow(const Context& c, const OwnedItem& jewel) {
    return c.tables["Jewel"].at(c.kindOf(jewel).integer("item_jc"));
}

// The place in j_limit and j_list of the socket that the request names.
int socketOf(const Context& c, const OwnedItem& gear) {
    return c.form.within("num", 1, static_cast<int>(gear.j_list.size())) - 1;
}

Json insertJewel(Context& c) {
    const OwnedItem gear = c.item(c.form.integer("i_idx"));
    const int socket = socketOf(c, gear);
    OwnedItem jewel = looseItem(c, c.form.integer("j_idx"), ItemType::Jewel);
    if (gear.j_list[socket] != 0 || gear.j_limit[socket] != jewelRow(c, jewel).integer("j_type")) {
        c.refuse("bag.wrongSocket");
    }
    removeItem(c, jewel.idx);
    jewel.item_num = 1;
    jewel.j_item_index = gear.idx;
    const int setIdx = giveItem(c, jewel).idx;
    c.item(gear.idx).j_list[socket] = setIdx;
    count(c, Deed::JewelSet);
    return bagChanges(c);
}

Json releaseJewel(Context& c) {
    const OwnedItem& gear = c.item(c.form.integer("i_idx"));
    OwnedItem jewel = c.item(c.form.integer("j_idx"));
    if (gear.j_list[socketOf(c, gear)] != jewel.idx) {
        c.refuse("refused");
    }
    requireBagPlaces(c);
    pay(c, {RewardType::Gold, jewelRow(c, jewel).integer("j_clear")});
    removeItem(c, jewel.idx);
    jewel.j_item_index = 0;
    giveItem(c, jewel);
    return bagChanges(c);
}

Json composeStones(Context& c) {
    const int stone = c.form.within("item_idx", kFirstEvolutionStone, kBestEvolutionStone - 1);
    requireBagPlaces(c);
    takeItems(c, stone, kStonesToCompose);
    giveItems(c, stone + 1, 1);
    return Json::object({{"msg", c.message("bag.composed", c.tables["Item"].at(stone + 1).text(
                                                               "name", c.language))},
                         {"item", changedItems(c)},
                         {"update_item", Json::list()},
                         {"delete_item", deletedItems(c)}});
}

// Opens the whole stack.
Json openLuckyBags(Context& c) {
    const OwnedItem bags = looseItem(c, c.form.integer("idx"), ItemType::Exchange);
    removeItem(c, bags.idx, bags.item_num);
    const auto gifts = c.tables["LuckyBag"].where([](const Row&) { return true; });
    int gold = 0;
    int rubies = 0;
    for (int left = bags.item_num; left > 0; --left) {
        const Row& gift = pickByWeight(c.random, gifts, "chance");
        gold += gift.integer("gold");
        rubies += gift.integer("rubies");
    }
    grant(c, {RewardType::Gold, gold});
    grant(c, {RewardType::Ruby, rubies});
    return Json::object({{"msg", rubies > 0 ? c.message("bag.foundRubies", gold, rubies)
                                            : c.message("bag.foundGold", gold)},
                         {"delete_item", deletedItems(c)},
                         {"personal", personal(c)}});
}

struct Collection {
    static constexpr auto kName = "collection";
    std::map<int, int> crafted;  // how often, by item id
    std::vector<int> paidSets;   // by their `look`
    BRIMHOLD_FIELDS(crafted, paidSets)

    bool isPaid(const Row& set) const {
        return std::ranges::count(paidSets, set.integer("look")) > 0;
    }
};

constexpr int kPiecesOfSet = 14;
constexpr int kMaterialsOfDesign = 6;

// Gear that serves as a material is the one piece that the request names.
void takeMaterials(Context& c, const Row& design) {
    for (int place = 1; place <= kMaterialsOfDesign; ++place) {
        const int id = design.integer(fmt::format("d_material{}", place));
        if (id == 0) {
            return;
        }
        if (ItemType(c.tables["Item"].at(id).integer("item_type")) != ItemType::Equipment) {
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
    const OwnedItem owned = looseItem(c, c.form.integer("idx"), ItemType::Design);
    const Row* design = c.tables["ItemDesign"].find({{"d_item_idx", owned.id}});
    if (design == nullptr) {
        c.refuse("refused");
    }
    takeMaterials(c, *design);
    pay(c, {RewardType::Gold, design->integer("d_gold")});
    removeItem(c, owned.idx);
    const Json updated = changedItems(c);

    const OwnedItem& made =
        giveItem(c, rollItem(c, design->integer("d_m_item_idx"), design->integer("d_class")));
    Json record = wire(c, made);
    record.merge(
        c.kindOf(made).record({"name", "item_image", "item_level", "item_put_type"}, c.language));
    record.set("item_id", made.id);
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
    for (int piece = 0; piece < kPiecesOfSet; ++piece) {
        const auto crafted = collection.crafted.find(set.integer("first") + piece);
        if (crafted != collection.crafted.end()) {
            records.set(std::to_string((set.integer("group") - 1) * kPiecesOfSet + piece + 1),
                        Json::object({{"c_cnt", crafted->second},
                                      {"reward_yn", collection.isPaid(set) ? 1 : 0}}));
        }
    }
    return records;
}

Json collectionStatus(Context& c) {
    Json status = Json::object();
    for (const Row& set : c.tables["GearSet"]) {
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
    if (set == nullptr || set->integer("list") == 0 ||
        recordsOf(collection, *set).size() < kPiecesOfSet) {
        c.refuse("bag.setIncomplete");
    }
    if (collection.isPaid(*set)) {
        c.refuse("alreadyTaken");
    }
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
        {1, 1, kPiecesOfSet}, {1, 2, 6}, {1, 3, kPiecesOfSet}, {1, 14, 3}, {2, 1, 4}};
    constexpr int kPaidSet = 23;
    auto& collection = c.state<Collection>();
    for (const auto& [list, group, pieces] : kBegun) {
        const int first =
            c.tables["GearSet"].find({{"list", list}, {"group", group}})->integer("first");
        for (int piece = 0; piece < pieces; ++piece) {
            collection.crafted[first + piece] = 1;
        }
    }
    collection.paidSets = {kPaidSet};
}

}  // namespace

void addItemArea(Areas& areas) {
    areas.on("/game/item/item_sell", sellItems);
    areas.on("/game/item/item_sell_new", sellItems);
    areas.on("/game/item/wearItemCheck_new", wearItem);
    areas.on("/game/item/item_release_new", releaseItem);
    areas.on("/game/main/inventoryExtend", extendBag);
    areas.on("/game/item/jewelInsert_new", insertJewel);
    areas.on("/game/item/jewelRelease_new", releaseJewel);
    areas.on("/game/heroUpgrade/stonePlus", composeStones);
    areas.on("/game/item/changeLuckback", openLuckyBags);
    areas.on("/game/item/makeItem_new", craft);
    areas.on("/game/item/getCollectionListUser", collectionStatus);
    areas.on("/game/item/getCollectionRewardUser", claimSetReward);
    areas.onVeteran.push_back(fillVeteranCollection);
}

}  // namespace brimhold::standin
