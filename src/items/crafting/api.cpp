/*
 * Sends the request that crafts an item, and brings the player's items and personal data up to
 * date from the reply.
 */
#include "items/crafting/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {

void CraftedItem::fields(Fields& f) {
    Item::fields(f);
    // Has to follow the base fields, which supply `id`; it gives item_id a value before its own
    // field is read.
    item_id = id;
    f("item_id", item_id);
}

void api::makeItem(Game& game, Scope& scope, Id designIdx, std::optional<Id> pieceIdx,
                   Handler<CraftReply> handler) {
    Form data{{"idx", designIdx}};
    // Recipes that use up no piece send no m_idx at all.
    if (pieceIdx) {
        data.add("m_idx", *pieceIdx);
    }
    const auto store = [&game](const CraftReply& reply) {
        game.data.items.deleteItemIdx(reply.delete_item);
        game.data.items.setItem(reply.update_item);
        // The crafted items are stored as plain items, without their item_id.
        game.data.items.setItem({reply.makeItem.begin(), reply.makeItem.end()});
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<CraftReply>(scope,
                              {.url = "/game/item/makeItem_new",
                               .data = data,
                               .brings = &CraftReply::makeItem,
                               .store = store},
                              std::move(handler));
}

}  // namespace brimhold::items
