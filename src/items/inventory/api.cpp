/*
 * Sends the requests that change the player's bag and puts the replies into the local game data.
 * Most of the functions only fill in a form and pass it to send(), which adds the step that stores
 * the items and the player record, so callers need not update either themselves. releaseJewel()
 * brings its own storing step, reportSale() only logs, and setHeroLevel() stores nothing.
 */
#include "items/inventory/api.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {
namespace {

// The order matters when an item is in several lists of one reply: one in both `delete_item` and
// `item` is removed and then set again, while one in `deleted` is gone at the end.
void storeItems(Items& items, const BagReply& reply) {
    items.deleteItemIdx(reply.delete_item);
    items.setItem(reply.update_item);
    items.setItem(reply.item);
    items.deleteItemIdx(reply.deleted);
}

void send(Game& game, Scope& scope, std::string url, Form data, Brings<BagReply> brings,
          Handler<BagReply> handler) {
    // Holds the game by reference, so the game must outlive the request.
    const auto store = [&game](const BagReply& reply) {
        storeItems(game.data.items, reply);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<BagReply>(scope,
                            {.url = std::move(url),
                             .data = std::move(data),
                             .brings = std::move(brings),
                             .store = store},
                            std::move(handler));
}

}  // namespace

void BagReply::fields(Fields& f) {
    // Named by hand, because "delete" is a keyword in C++ and cannot be the name of the field.
    f("delete", deleted);
    BRIMHOLD_EACH_FIELD(f, item, update_item, delete_item, personal, msg)
}

void api::wearItem(Game& game, Scope& scope, Id unit_idx, Id idx, Id replacedIdx,
                   Handler<BagReply> handler) {
    // A replacedIdx of 0 means that nothing is taken off. Putting on item 7 then sends unitInsert
    // [7] and an empty unitWear; in place of item 5 it sends unitWear [5].
    const Json action =
        Json::object({{"unitInsert", Json::list({idx})},
                      {"unitWear", replacedIdx != 0 ? Json::list({replacedIdx}) : Json::list()},
                      {"unit_idx", unit_idx}});
    send(game, scope, "/game/item/wearItemCheck_new", {{"actionArr", action}},
         &BagReply::changesBag, std::move(handler));
}

void api::releaseItem(Game& game, Scope& scope, Id idx, Handler<BagReply> handler) {
    send(game, scope, "/game/item/item_release_new", {{"idx", idx}}, &BagReply::changesBag,
         std::move(handler));
}

// Needs no form. It names the player record as what the reply brings, where the other calls
// through send() name a change to the bag.
void api::extendInventory(Game& game, Scope& scope, Handler<BagReply> handler) {
    send(game, scope, "/game/main/inventoryExtend", {}, &BagReply::personal, std::move(handler));
}

void api::insertJewel(Game& game, Scope& scope, const Socket& socket, Id jewelIdx,
                      Handler<BagReply> handler) {
    // Logged before the request goes out, so the event counts attempts, including those that the
    // server refuses.
    game.analytics.logEvent("JEWEL INSERT", Json::object({{"type", codeOf(socket.shape)}}));
    send(game, scope, "/game/item/jewelInsert_new",
         {{"j_type", socket.shape},
          {"j_idx", jewelIdx},
          {"i_idx", socket.itemIdx},
          {"num", socket.number}},
         &BagReply::changesBag, std::move(handler));
}

void api::releaseJewel(Game& game, Scope& scope, const Socket& socket, Id jewelIdx, int gold,
                       Handler<BagReply> handler) {
    // Stores the items just as send() does, but send() would also take over the whole player
    // record, which is why this call goes to the net directly.
    const auto store = [&game](const BagReply& reply) {
        storeItems(game.data.items, reply);
        // Of this reply's player record only the gold counts.
        game.data.player.personalSet(reply.personal.only({"p_gold"}));
    };
    game.net.send<BagReply>(scope,
                            {.url = "/game/item/jewelRelease_new",
                             .data = {{"gold", gold},
                                      {"j_idx", jewelIdx},
                                      {"i_idx", socket.itemIdx},
                                      {"num", socket.number}},
                             .brings = &BagReply::changesBag,
                             .store = store},
                            std::move(handler));
}

void api::composeStones(Game& game, Scope& scope, int stoneId, Handler<BagReply> handler) {
    send(game, scope, "/game/heroUpgrade/stonePlus", {{"item_idx", stoneId}}, &BagReply::changesBag,
         std::move(handler));
}

void api::exchangeItem(Game& game, Scope& scope, Id idx, Handler<BagReply> handler) {
    send(game, scope, "/game/item/changeLuckback", {{"idx", idx}}, &BagReply::changesBag,
         std::move(handler));
}

// Tells only the analytics. The items stay in the local data, and no request goes to the game
// server from here.
void api::reportSale(Game& game, const std::vector<Id>& sold) {
    game.analytics.logEvent("ITEM SELL", toJson(sold));
}

// Both handlers are empty, so neither success nor refusal changes anything on this side.
void api::setHeroLevel(Game& game, Scope& scope, Id unit_idx, int level) {
    // The reply is not read: the new level shows after the next login.
    game.net.send<Granted>(
        scope, {.url = "/game/hero/testHeroLvUp", .data = {{"unit_idx", unit_idx}, {"lv", level}}},
        {[] {}, {.onRefused = [](const std::string&) {}}});
}

}  // namespace brimhold::items
