// The requests of the inventory. The store is up to date when a handler runs.
#pragma once

#include "data/player/item.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

// One socket of one piece of equipment.
struct Socket {
    Id itemIdx = 0;
    int number = 0;  // From 1.
    SocketShape shape = SocketShape::None;
};

struct BagReply {
    std::vector<Item> item;
    std::vector<Item> update_item;
    std::vector<Id> delete_item;
    std::vector<Id> deleted;
    PersonalChanges personal;
    std::string msg;  // What an exchange brought, in words.

    bool changesBag() const {
        return !item.empty() || !update_item.empty() || !delete_item.empty() || !deleted.empty();
    }

    void fields(Fields& f);
};

namespace api {

// `replacedIdx` is 0 for an empty slot.
void wearItem(Game& game, Scope& scope, Id unit_idx, Id idx, Id replacedIdx,
              Handler<BagReply> handler);
void releaseItem(Game& game, Scope& scope, Id idx, Handler<BagReply> handler);
void extendInventory(Game& game, Scope& scope, Handler<BagReply> handler);
void insertJewel(Game& game, Scope& scope, const Socket& socket, Id jewelIdx,
                 Handler<BagReply> handler);
void releaseJewel(Game& game, Scope& scope, const Socket& socket, Id jewelIdx, int gold,
                  Handler<BagReply> handler);
// `stoneId` is the kind of stone, not a stack.
void composeStones(Game& game, Scope& scope, int stoneId, Handler<BagReply> handler);
void exchangeItem(Game& game, Scope& scope, Id idx, Handler<BagReply> handler);
// Tells the usage events what was sold from the bag.
void reportSale(Game& game, const std::vector<Id>& sold);
// Only the development server knows this one.
void setHeroLevel(Game& game, Scope& scope, Id unit_idx, int level);

}  // namespace api
}  // namespace brimhold::items
