/*
 * Sends the two requests of a siege and the notice to the defender. Both requests carry the same
 * form of heroes and castle; the closing one adds the outcome and writes the items and heroes of
 * its reply into the game data.
 */
#include "conquest/siege/api.h"

#include "data/player_data.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::conquest {
namespace {

Form siegeForm(const route::SiegeParty& party, Id t_ucc_idx) {
    return {{"unitArr", toJson(party.heroes)}, {"t_ucc_idx", t_ucc_idx}};
}

}  // namespace

void api::battleStart(Game& game, Scope& scope, const route::SiegeParty& party, Id t_ucc_idx,
                      Handler<SiegeStartReply> handler) {
    game.net.send<SiegeStartReply>(scope,
                                   {.url = "/game/conquer/battle_start",
                                    .data = siegeForm(party, t_ucc_idx),
                                    .brings = kAnything},
                                   std::move(handler));
}

void api::battleEnd(Game& game, Scope& scope, const route::SiegeParty& party, Id t_ucc_idx,
                    bool win, Handler<SiegeEndReply> handler) {
    // Holds the game by reference and nothing of the page that asked.
    const auto store = [&game](const SiegeEndReply& reply) {
        game.data.items.setItem(reply.item);
        game.data.heroes.setUnit(reply.unit);
    };
    Form data = siegeForm(party, t_ucc_idx);
    // Written as a number, so a win goes out as 1 and a defeat as 0.
    data.add("win", int{win});
    game.net.send<SiegeEndReply>(
        scope,
        {.url = "/game/conquer/battle_end", .data = data, .brings = kAnything, .store = store},
        std::move(handler));
}

void notifyDefender(Game& game, Id defender, SiegeResult result) {
    if (defender != 0) {
        game.chat.send(ArenaNotice{.tarIdx = defender, .etc = result});
    }
}

}  // namespace brimhold::conquest
