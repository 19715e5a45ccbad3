// The request that crafts an item.
#pragma once

#include <optional>

#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

struct CraftReply {
    Json delete_item;
    Json update_item;
    Json makeItem;
    Json personal;
    BRIMHOLD_FIELDS(delete_item, update_item, makeItem, personal)
};

namespace api {

// The crafted item is in the store when the handler runs, so that a show cut short loses nothing.
void makeItem(Game& game, Scope& scope, int designIdx, std::optional<int> pieceIdx,
              Handler<CraftReply> handler);

}  // namespace api
}  // namespace brimhold::items
