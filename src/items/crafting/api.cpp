#include "items/crafting/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {

namespace {

struct Named {
    int item_id = 0;
    BRIMHOLD_FIELDS(item_id)
};

}  // namespace

void CraftReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, delete_item, update_item, makeItem, personal)
    if (!makeItem.empty()) {
        // The chat may call the item by another number.
        Named name{.item_id = makeItem.front().id};
        f("makeItem", name);
        crafted = {.rolled = makeItem.front(), .item_id = name.item_id};
    }
}

void api::makeItem(Game& game, Scope& scope, Id designIdx, std::optional<Id> pieceIdx,
                   Handler<CraftReply> handler) {
    Form data{{"idx", designIdx}};
    if (pieceIdx) {
        data.add("m_idx", *pieceIdx);
    }
    const auto store = [&game](const CraftReply& reply) {
        game.data.items.deleteItemIdx(reply.delete_item);
        game.data.items.setItem(reply.update_item);
        game.data.items.setItem(reply.makeItem);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<CraftReply>(scope,
                              {.url = "/game/item/makeItem_new", .data = data, .store = store},
                              std::move(handler));
}

}  // namespace brimhold::items
