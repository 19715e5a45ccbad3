/*
 * Sends the exploration's requests and puts what comes back into the player's data. Each function
 * hands game.net an address, the reply field it counts on and, where data changes, a `store`
 * action. That action updates game.data, while the caller's handler receives the reply for its own
 * use.
 */
#include "social/exploration/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/lifecycle/reminders.h"
#include "shell/net/net.h"
#include "shell/time/server_clock.h"

namespace brimhold::social {

// Nothing is stored: the places and levels reach the handler alone.
void api::friendList(Game& game, Scope& scope, Handler<PlacesReply> handler) {
    game.net.send<PlacesReply>(scope, {.url = "/game/inquiry/friendList", .brings = kAnything},
                               std::move(handler));
}

void api::goInquiry(Game& game, Scope& scope, Id f_user_index, Id unitIdx,
                    Handler<DepartureReply> handler) {
    const auto store = [&game, unitIdx](const DepartureReply& reply) {
        game.data.player.store(reply.personal);
        // The heroes are updated before the search, so that inquiry_finish is the one from this
        // reply. If it is 5000 and the server's time is 1400, the reminder is set 3600 ahead;
        // without such a hero none is set.
        game.data.heroes.setUnit(reply.unit);
        if (const auto hero = game.data.heroes.find(unitIdx)) {
            game.reminders.localPush(Reminder::ExplorationDone,
                                     hero->inquiry_finish - game.serverClock.t());
        }
    };
    game.net.send<DepartureReply>(scope,
                                  {.url = "/game/inquiry/goInquiry",
                                   .data = {{"f_user_index", f_user_index}, {"unitIdx", unitIdx}},
                                   .brings = &DepartureReply::unit,
                                   .store = store},
                                  std::move(handler));
}

void api::compensation(Game& game, Scope& scope, Id unitIdx, Handler<FindsReply> handler) {
    // Stores the hero, the items and the personal values, but not dropItem, which only the handler
    // sees.
    const auto store = [&game](const FindsReply& reply) {
        game.data.heroes.setUnit(reply.unit);
        game.data.items.setItem(reply.itemList);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<FindsReply>(scope,
                              {.url = "/game/inquiry/compensation_new",
                               .data = {{"unitIdx", unitIdx}},
                               .brings = &FindsReply::unit,
                               .store = store},
                              std::move(handler));
}

void api::levelUp(Game& game, Scope& scope, Handler<LevelUpReply> handler) {
    // Only the personal values are stored. The new level and the one after it must be taken from
    // the reply by the handler.
    const auto store = [&game](const LevelUpReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<LevelUpReply>(
        scope, {.url = "/game/inquiry/levelUp", .brings = &LevelUpReply::inquiry, .store = store},
        std::move(handler));
}

}  // namespace brimhold::social
