/*
 * Sends the conquest map's three requests, each tied to the caller's scope and answered through
 * the caller's handler. Collecting stones also sets a reminder from the reply.
 */
#include "conquest/map/api.h"

#include "shell/game.h"
#include "shell/lifecycle/reminders.h"
#include "shell/net/net.h"

namespace brimhold::conquest {

void api::getSellData(Game& game, Scope& scope, std::int64_t sector, Handler<SectorReply> handler) {
    game.net.send<SectorReply>(scope,
                               {.url = "/game/conquer/getSellData",
                                .data = {{"sector", sector}},
                                .brings = kAnything,
                                .light = true},
                               std::move(handler));
}

void api::getStone(Game& game, Scope& scope, Handler<StoneReply> handler) {
    // Passed as the request's store step, apart from the caller's handler. A dt_s of 3600 sets the
    // reminder with that delay; 0 or less sets none.
    const auto remind = [&game](const StoneReply& reply) {
        if (reply.conquer.dt_s > 0) {
            game.reminders.localPush(Reminder::StonesReady, reply.conquer.dt_s);
        }
    };
    game.net.send<StoneReply>(
        scope, {.url = "/game/conquer/get_stone", .brings = kAnything, .store = remind},
        std::move(handler));
}

// Carries no data, and its handler takes no reply.
void api::restart(Game& game, Scope& scope, Handler<> handler) {
    game.net.send<Granted>(scope, {.url = "/game/conquer/restart"}, std::move(handler));
}

}  // namespace brimhold::conquest
