// The bag: wearing, selling, sockets and exchanges.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

Json sellItems(Context& c) {
    for (const auto& [idx, number] : c.form.counts("item")) {
        const OwnedItem item = c.item(idx);
        if (!item.isLoose()) {
            c.refuse("bag.inUse");
        }
        removeItem(c, idx, number);
        grant(c, {RewardType::Gold, c.kindOf(item).integer("item_price") * number});
        count(c, Deed::ItemSold, number);
    }
    return Json::object(
        {{"item", changedItems(c)}, {"delete", deletedItems(c)}, {"personal", personal(c)}});
}

}  // namespace

void addItemArea(Areas& areas) {
    areas.on("/game/item/item_sell", sellItems);
    areas.on("/game/item/item_sell_new", sellItems);
}

}  // namespace brimhold::standin
