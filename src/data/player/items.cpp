/*
 * Keeps the player's items in the store's item table and answers questions about them. Nothing is
 * cached: queries go to the table, and an item's own unit_index and j_item_index tell whether it
 * is loose, worn or set into another. Items from replies enter through setItem, which completes
 * them from the game data; later changes go through update, setCount and the delete methods.
 */
#include "data/player/items.h"

#include <functional>

#include "data/player/personal.h"
#include "data/specs/specs.h"
#include "data/store/local_store.h"

namespace brimhold {
namespace {

// Two ranges of equipment serve as material for crafting; all other materials are plain goods.
InventoryTab tabOfMaterial(int id) {
    constexpr std::pair<int, int> kEquipmentRanges[] = {{660, 701}, {1584, 1595}};
    for (const auto& [first, last] : kEquipmentRanges) {
        // Both ends belong to the range: 701 is still equipment, 702 is not.
        if (id >= first && id <= last) {
            return InventoryTab::Equipment;
        }
    }
    return InventoryTab::Other;
}

bool isOpenStackOf(const Item& item, int id, const Specs& specs) {
    // The kind is looked up only when the ids match, and a kind that the game data lacks has no
    // open stack. With an item_max_num of 99, a stack of 98 is open and one of 99 is not.
    const ItemSpec* kind = item.id == id ? specs.getItemSpec(id) : nullptr;
    return kind && item.item_num < kind->item_max_num;
}

}  // namespace

std::vector<Item> Items::all() const {
    return store_.items.all();
}

std::optional<Item> Items::find(Id idx) const {
    return store_.items.find(&Item::idx, idx);
}

std::vector<Item> Items::ofKind(int id) const {
    return store_.items.where([id](const Item& item) { return item.id == id; });
}

std::vector<Item> Items::loose() const {
    return store_.items.where(std::mem_fn(&Item::isLoose));
}

std::vector<Item> Items::loose(InventoryTab tab) const {
    return store_.items.where(
        [tab](const Item& item) { return item.isLoose() && item.item_inven_type == tab; });
}

std::vector<Item> Items::wornBy(Id unit_idx) const {
    // 0 stands for "nobody", which would match the whole bag.
    return store_.items.where([unit_idx](const Item& item) {
        // The type test leaves out anything that carries the hero's index but is not equipment.
        return unit_idx != 0 && item.unit_index == unit_idx &&
               item.item_type == ItemType::Equipment;
    });
}

std::vector<Item> Items::jewelsIn(Id idx) const {
    return store_.items.where(
        [idx](const Item& item) { return idx != 0 && item.j_item_index == idx; });
}

int Items::itemNumCheck(int id) const {
    // Summed as a double, so that adding many large stacks cannot overflow an int on the way.
    double pieces = 0;
    for (const Item& item : store_.items.all()) {
        // Pieces count only in the tab where the material belongs. isLoose() is not asked, so worn
        // equipment counts as well.
        if (item.id == id && item.item_inven_type == tabOfMaterial(id)) {
            pieces += item.item_num;
        }
    }
    return toInt(pieces);
}

bool Items::anyNewInBag() const {
    return std::ranges::any_of(store_.items.all(),
                               [](const Item& item) { return item.isLoose() && item.isnew; });
}

int Items::bagCount() const {
    // A stack that is used up is not shown, so it takes no place.
    return static_cast<int>(std::ranges::count_if(
        store_.items.all(), [](const Item& item) { return item.isLoose() && item.item_num != 0; }));
}

int Items::bagRoom() const {
    // With 50 places and 53 taken this gives 0, not -3, and so isBagFull() can compare with 0.
    return std::max(0, player_->p_inventory - bagCount());
}

bool Items::hasOpenStack(int id) const {
    return std::ranges::any_of(store_.items.all(), [&](const Item& item) {
        return item.isLoose() && isOpenStackOf(item, id, specs_);
    });
}

void Items::setItem(std::vector<Item> items, Arrival arrival) {
    store_.items.atomically([&] {
        for (Item& item : items) {
            completeItem(item, specs_);
            // An owned item that nobody is said to wear lies in the bag.
            item.unit_index = std::max<Id>(item.unit_index, 0);
            // The count has to precede the insert, after which the idx would be found every time.
            // An item that the player already owns therefore loses its mark when it arrives again,
            // and a login marks nothing.
            item.isnew = arrival == Arrival::InPlay && store_.items.count({{"idx", item.idx}}) == 0;
            store_.items.insert(item);
        }
        return true;
    });
}

void Items::update(const Item& item) {
    // Stored as given, without completeItem, since the stats of an owned item are already scaled.
    store_.items.update({{"idx", item.idx}}, toJson(item));
}

void Items::setCount(Id idx, int count) {
    if (count <= 0) {
        // A negative count deletes the stack just as 0 does; an idx that is not in the table
        // changes nothing.
        deleteItemIdx(idx);
    } else if (std::optional<Item> stack = find(idx)) {
        stack->item_num = count;
        update(*stack);
    }
}

void Items::deleteItemIdx(std::span<const Id> indices) {
    for (const Id idx : indices) {
        deleteItemIdx(idx);
    }
}

void Items::deleteItemIdx(Id idx) {
    store_.items.remove({{"idx", idx}});
    // What is set in a piece of gear goes with it. 0 stands for "in no socket".
    if (idx != 0) {
        store_.items.remove({{"j_item_index", idx}});
    }
}

void Items::clearNewMarks() {
    store_.items.update({{"isnew", true}}, Json::object({{"isnew", false}}));
}

}  // namespace brimhold
