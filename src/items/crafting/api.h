// The request that crafts an item.
#pragma once

#include <optional>

#include "data/player/item.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

// As the server rolled it, before its grade and its kind count.
struct CraftedItem : Item {
    int item_id = 0;  // What the chat calls it by.
    void fields(Fields& f);
};

struct CraftReply {
    std::vector<Id> delete_item;
    std::vector<Item> update_item;
    std::vector<CraftedItem> makeItem;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(delete_item, update_item, makeItem, personal)
};

namespace api {

// The crafted item is in the store when the handler runs, so that a show cut short loses nothing.
void makeItem(Game& game, Scope& scope, Id designIdx, std::optional<Id> pieceIdx,
              Handler<CraftReply> handler);

}  // namespace api
}  // namespace brimhold::items
