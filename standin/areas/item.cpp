// The bag: wearing, selling, sockets and exchanges.
#include "core/text/text.h"
#include "standin/area.h"
#include "standin/game/item_checks.h"

namespace brimhold::standin {
namespace {

// Changes the player's bag: selling, wearing and taking off gear, setting and releasing jewels,
// composing stones, opening lucky bags and buying space. Handlers check the request, alter the
// account's items through shared helpers, and report the changed and deleted items so that the
// client can update its own list. Worn gear names its hero in unit_index, with 0 for none. A set
// jewel and its gear point at each other through j_item_index and j_list, so both sides must
// change together.
constexpr int kSmallestBag = 16;
constexpr int kLargestBag = 100;
constexpr int kSlotsOfExtension = 4;
constexpr int kRubiesForEachExtension = 5;

constexpr int kStonesToCompose = 10;
constexpr int kBestEvolutionStone = kFirstEvolutionStone + 3;

Json bagChanges(Context& c) {
    return Json::object(
        {{"item", changedItems(c)}, {"delete", deletedItems(c)}, {"personal", personal(c)}});
}

Json sellItems(Context& c) {
    for (const auto& [idx, number] : c.form.counts("item")) {
        // A copy, because the kind is still needed for the price after removeItem, which may take
        // the last of the stack.
        const OwnedItem item = c.item(idx);
        // A jewel set in gear holds that gear's index here, and selling it would leave the socket
        // pointing at nothing.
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
    // Done after the loop, which would otherwise find the new item in the same slot and take it
    // off again.
    setWearer(c, item, hero.unit_idx);
    return bagChanges(c);
}

Json releaseItem(Context& c) {
    OwnedItem& item = c.item(c.form.integer("idx"));
    if (item.unit_index == 0) {
        c.refuse("refused");
    }
    // Checked while the item is still worn, because taking it off needs a place in the bag.
    requireBagPlaces(c);
    setWearer(c, item, 0);
    return bagChanges(c);
}

Json extendBag(Context& c) {
    if (c.account.p_inventory >= kLargestBag) {
        c.refuse("atTheTop");
    }
    // Each extension costs 5 rubies more than the last. At 16 places it is number 1 for 5 rubies;
    // at 24 it is 8 / 4 + 1 = 3, for 15.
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
    // The client counts sockets from 1, so num 1 gives place 0.
    return c.form.within("num", 1, static_cast<int>(gear.j_list.size())) - 1;
}

Json insertJewel(Context& c) {
    // Held by value while items are removed and given below; the stored gear is looked up again by
    // index for the final write.
    const OwnedItem gear = c.item(c.form.integer("i_idx"));
    const int socket = socketOf(c, gear);
    OwnedItem jewel = looseItem(c, c.form.integer("j_idx"), ItemType::Jewel);
    // The socket must be empty, which is 0 in j_list, and made for this type of jewel.
    if (gear.j_list[socket] != 0 || gear.j_limit[socket] != jewelRow(c, jewel).integer("j_type")) {
        c.refuse("bag.wrongSocket");
    }
    removeItem(c, jewel.idx);
    // The jewel may come from a stack, so a single one is given back as an item of its own, tied
    // to the gear. The socket must store the index that giveItem returns, not the one of the
    // stack.
    jewel.item_num = 1;
    jewel.j_item_index = gear.idx;
    const int setIdx = giveItem(c, jewel).idx;
    c.item(gear.idx).j_list[socket] = setIdx;
    count(c, Deed::JewelSet);
    return bagChanges(c);
}

Json releaseJewel(Context& c) {
    const OwnedItem& gear = c.item(c.form.integer("i_idx"));
    const OwnedItem& jewel = c.item(c.form.integer("j_idx"));
    // The client names both socket and jewel, and they must agree before any gold is taken.
    if (gear.j_list[socketOf(c, gear)] != jewel.idx) {
        c.refuse("refused");
    }
    requireBagPlaces(c);
    pay(c, {RewardType::Gold, jewelRow(c, jewel).integer("j_clear")});
    loosenJewel(c, jewel.idx);
    return bagChanges(c);
}

Json composeStones(Context& c) {
    // The best stone is left out because stone + 1 is what gets made.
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
    // The copy keeps the number of bags for the loop after the stack is gone.
    const OwnedItem bags = looseItem(c, c.form.integer("idx"), ItemType::Exchange);
    removeItem(c, bags.idx, bags.item_num);
    int gold = 0;
    int rubies = 0;
    // Each bag has its own draw, and the sums are granted once: three bags with 100, 0 and 250
    // gold give 350.
    for (int left = bags.item_num; left > 0; --left) {
        const Row& gift = pickByWeight(c.random, c.tables["LuckyBag"], "chance");
        gold += gift.integer("gold");
        rubies += gift.integer("rubies");
    }
    grant(c, {RewardType::Gold, gold});
    grant(c, {RewardType::Ruby, rubies});
    const std::string found = numberFormat(gold);
    return Json::object({{"msg", rubies > 0 ? c.message("bag.foundRubies", found, rubies)
                                            : c.message("bag.foundGold", found)},
                         {"delete_item", deletedItems(c)},
                         {"personal", personal(c)}});
}

}  // namespace

void addItemArea(Areas& areas) {
    // Both selling paths share one handler and get the same reply.
    areas.on("/game/item/item_sell", sellItems);
    areas.on("/game/item/item_sell_new", sellItems);
    areas.on("/game/item/wearItemCheck_new", wearItem);
    areas.on("/game/item/item_release_new", releaseItem);
    areas.on("/game/main/inventoryExtend", extendBag);
    areas.on("/game/item/jewelInsert_new", insertJewel);
    areas.on("/game/item/jewelRelease_new", releaseJewel);
    areas.on("/game/heroUpgrade/stonePlus", composeStones);
    areas.on("/game/item/changeLuckback", openLuckyBags);
}

}  // namespace brimhold::standin
