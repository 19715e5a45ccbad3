/*
 * Sends the workbenches' requests and writes their replies into the player's data. Each function
 * builds the request, and a store function applies the reply to the bag and, where the reply has
 * them, the personal values. The caller's handler is passed on to the net with the request. The
 * fields() methods at the top fit replies whose shape differs from the structs.
 */
#include "items/workbench/api.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {
// The reply wraps the id in a list of objects. The first one counts, and an empty list gives id 0.
void DismantleReply::Drop::fields(Fields& f) {
    struct Kind {
        int id = 0;
        BRIMHOLD_FIELDS(id)
    };
    std::vector<Kind> item;
    BRIMHOLD_EACH_FIELD(f, item, num)
    id = item.empty() ? 0 : item.front().id;
}

void JewelReply::fields(Fields& f) {
    // Named by hand, because delete is a C++ keyword and cannot be a member's name.
    f("delete", deleted);
    BRIMHOLD_EACH_FIELD(f, item, complete, get_item)
}

void api::upgradeItem(Game& game, Scope& scope, Id idx, bool luckyStone,
                      Handler<EnhanceReply> handler) {
    // Logged before the request goes out, so it counts attempts and not successes.
    game.analytics.logEvent("ITEM UPGRADE", Json::object({{"useLuckystone", luckyStone}}));
    const auto store = [&game](const EnhanceReply& reply) {
        game.data.items.setItem(reply.item);
        // Tests whether a count was sent, not its value, so a count of 0 is stored as well.
        if (reply.resource && reply.resource->count) {
            game.data.items.setCount(reply.resource->idx, *reply.resource->count);
        }
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<EnhanceReply>(scope,
                                {.url = "/game/item/upgradeItem_new",
                                 .data = {{"idx", idx}, {"e_idx", luckyStone}},
                                 .brings = {&EnhanceReply::item, &EnhanceReply::personal},
                                 .store = store},
                                std::move(handler));
}

void api::itemDismantle(Game& game, Scope& scope, Id idx, Handler<DismantleReply> handler) {
    const auto store = [&game, idx](const DismantleReply& reply) {
        // Deleted first, so that nothing the reply brings is removed again.
        game.data.items.deleteItemIdx(idx);
        game.data.items.setItem(reply.item);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<DismantleReply>(
        scope,
        {.url = "/game/item/itemDismantle_new",
         .data = {{"idx", idx}},
         .brings = {&DismantleReply::drop, &DismantleReply::item, &DismantleReply::personal},
         .store = store},
        std::move(handler));
}

void api::jewelEnhance(Game& game, Scope& scope, Id target, std::span<const Id> picks,
                       Handler<JewelReply> handler) {
    // Turns the picks into a count for each stack: 7, 7, 9 becomes 2 of 7 and 1 of 9. The target's
    // own piece is not among them, even if it shares a stack with a pick.
    std::map<Id, int> pieces;
    for (const Id idx : picks) {
        ++pieces[idx];
    }
    const auto store = [&game](const JewelReply& reply) {
        game.data.items.deleteItemIdx(reply.deleted);
        game.data.items.setItem(reply.item);
    };
    // changesBag() holds when either list has entries, so a reply that only deletes or only
    // updates stacks is enough.
    game.net.send<JewelReply>(scope,
                              {.url = "/game/item/jewelEnhance_new",
                               .data = {{"j_target", target}, {"j_resource", toJson(pieces)}},
                               .brings = &JewelReply::changesBag,
                               .store = store},
                              std::move(handler));
}

// The reply removes the goods' entries from the bag altogether, so this suits whole stacks only.
// Part of a stack is sold through sellItems().
void api::sellWhole(Game& game, Scope& scope, std::span<const Item> goods, Handler<> handler) {
    Json counts = Json::object();
    std::vector<Id> sold;
    for (const Item& item : goods) {
        // The server expects a stack's count as text.
        const bool isStack = item.item_inven_type != InventoryTab::Equipment;
        // A stack of 5 is sent as the text "5", a piece of gear as the number 1.
        counts.set(std::to_string(item.idx),
                   isStack ? Json(std::to_string(item.item_num)) : Json(1));
        sold.push_back(item.idx);
    }
    game.analytics.logEvent("ITEM SELL", Json::object({{"item", counts}}));
    // Holds its own list of ids, since goods is only a view and the reply arrives after this call.
    const auto store = [&game, sold](const PersonalReply& reply) {
        game.data.items.deleteItemIdx(sold);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<PersonalReply>(scope,
                                 {.url = "/game/item/item_sell",
                                  .data = {{"item", counts}},
                                  .brings = &PersonalReply::personal,
                                  .store = store},
                                 std::move(handler));
}

}  // namespace brimhold::items
