#include "data/player/items.h"

#include "data/player/personal.h"
#include "data/specs/specs.h"
#include "data/store/local_store.h"
#include "data/store/records.h"

namespace brimhold {
namespace {

// Everything but update_date, which is only sorted by.
constexpr std::string_view kItemFields[] = {
    "idx",      "unit_index", "id",      "class",    "mindmg",       "maxdmg",  "def",
    "cri",      "fatal",      "dodge",   "acp",      "att",          "odef",    "hp",
    "mp",       "hit",        "upgrade", "item_num", "j_item_index", "j_limit", "j_list",
    "d_mindmg", "d_maxdmg",   "d_def",   "special",  "i_hp"};
constexpr RecordDemands kItemDemands{"an item", kItemFields};

// Two ranges of equipment serve as material for crafting; all other materials are plain goods.
InventoryTab tabOfMaterial(int id) {
    constexpr std::pair<int, int> kEquipmentRanges[] = {{660, 701}, {1584, 1595}};
    for (const auto& [first, last] : kEquipmentRanges) {
        if (id >= first && id <= last) {
            return InventoryTab::Equipment;
        }
    }
    return InventoryTab::Other;
}

bool isOpenStackOf(const Item& item, int id, const Specs& specs) {
    const ItemSpec* kind = item.id == id ? specs.getItemSpec(id) : nullptr;
    return kind && item.item_num < kind->item_max_num;
}

}  // namespace

std::vector<Item> Items::all() const {
    return loadAll<Item>(store_.items);
}

std::optional<Item> Items::find(Id idx) const {
    return loadFirst<Item>(store_.items, {{"idx", idx}});
}

std::vector<Item> Items::ofKind(int id) const {
    return loadAll<Item>(store_.items, {{"id", id}});
}

std::vector<Item> Items::loose() const {
    return loadAll<Item>(store_.items, {{"unit_index", 0}, {"j_item_index", 0}});
}

std::vector<Item> Items::loose(InventoryTab tab) const {
    return loadAll<Item>(
        store_.items, {{"unit_index", 0}, {"j_item_index", 0}, {"item_inven_type", codeOf(tab)}});
}

std::vector<Item> Items::wornBy(Id unit_idx) const {
    // In the rows, 0 stands for "nobody", which would match the whole bag.
    if (unit_idx == 0) {
        return {};
    }
    return loadAll<Item>(store_.items,
                         {{"unit_index", unit_idx}, {"item_type", codeOf(ItemType::Equipment)}});
}

std::vector<Item> Items::jewelsIn(Id idx) const {
    if (idx == 0) {
        return {};
    }
    return loadAll<Item>(store_.items, {{"j_item_index", idx}});
}

int Items::itemNumCheck(int id) const {
    double pieces = 0;
    for (const Item& item : ofKind(id)) {
        if (item.item_inven_type == tabOfMaterial(id)) {
            pieces += item.item_num;
        }
    }
    return toInt(pieces);
}

bool Items::anyNewInBag() const {
    return store_.items.count({{"unit_index", 0}, {"j_item_index", 0}, {"isnew", true}}) > 0;
}

int Items::bagCount() const {
    // A stack that is used up is not shown, so it takes no place.
    return store_.items.count({{"unit_index", 0}, {"j_item_index", 0}}) -
           store_.items.count({{"unit_index", 0}, {"j_item_index", 0}, {"item_num", 0}});
}

int Items::bagRoom() const {
    return std::max(0, player_->p_inventory - bagCount());
}

bool Items::hasOpenStack(int id) const {
    return std::ranges::any_of(ofKind(id), [&](const Item& item) {
        return item.isLoose() && isOpenStackOf(item, id, specs_);
    });
}

DropPlan Items::itemDropPc(std::vector<Item> dropped) const {
    DropPlan plan;
    if (isBagFull()) {
        return plan;
    }
    std::vector<Item> bag = loose();
    std::ranges::stable_sort(bag, std::greater{}, &Item::item_num);
    for (Item& drop : dropped) {
        const auto stack = std::ranges::find_if(
            bag, [&](const Item& item) { return isOpenStackOf(item, drop.id, specs_); });
        if (stack != bag.end()) {
            plan.update.push_back({.id = drop.id, .num = 1, .idx = stack->idx > 0 ? drop.idx : 0});
        } else {
            bag.push_back(drop);
            plan.insert.push_back(std::move(drop));
        }
    }
    return plan;
}

void Items::setItem(const Json& records, Arrival arrival) {
    // A login stores thousands of items; they all pass through this one row's memory.
    Json row;
    storeEach<Item>(store_.items, wire::recordsOf(records), kItemDemands, [&](Item& item) {
        completeItem(item, specs_);
        item.isnew = arrival == Arrival::InPlay && store_.items.count({{"idx", item.idx}}) == 0;
        row.editMembers().clear();
        Fields columns = Fields::writing(row);
        item.fields(columns);
        store_.items.dbinsert(row);
    });
}

void Items::update(const Item& item) {
    store_.items.update({{"idx", item.idx}}, toJson(item));
}

void Items::deleteItemIdx(const Json& indices) {
    const Json list = indices.isList() ? indices : Json::list({indices});
    for (const Json& index : list.items()) {
        if (index.number() && !index.isBool()) {
            deleteItemIdx(index.asInt64());
        }
    }
}

void Items::deleteItemIdx(std::span<const Id> indices) {
    for (const Id idx : indices) {
        deleteItemIdx(idx);
    }
}

void Items::deleteItemIdx(Id idx) {
    store_.items.remove({{"idx", idx}});
}

void Items::clearNewMarks() {
    store_.items.update({{"isnew", true}}, Json::object({{"isnew", false}}));
}

}  // namespace brimhold
