// Finds the item that a request names, and refuses one that does not suit.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

inline ItemType typeOf(const Context& c, const OwnedItem& item) {
    return ItemType(c.kindOf(item).integer("item_type"));
}

// An item of that type that is neither worn nor set into a socket.
inline OwnedItem& looseItem(Context& c, int idx, ItemType type) {
    OwnedItem& item = c.item(idx);
    if (!item.isLoose() || typeOf(c, item) != type) {
        c.refuse("refused");
    }
    return item;
}

}  // namespace brimhold::standin
