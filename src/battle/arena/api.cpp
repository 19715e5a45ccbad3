/*
 * Sends the result of an arena battle as 1 or 0 and stores the personal changes of the reply,
 * leaving rank, gold and points to the caller's handler.
 */
#include "battle/arena/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::battle {

void ArenaEndReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, rank, gold, f_point, point, totalScore, personal)
}

void api::battleEnd(Game& game, Scope& scope, bool win, Handler<ArenaEndReply> handler) {
    const auto store = [&game](const ArenaEndReply& reply) {
        game.data.player.store(reply.personal);
    };
    game.net.send<ArenaEndReply>(
        scope, {.url = "/game/arena/battleEnd", .data = {{"win", int{win}}}, .store = store},
        std::move(handler));
}

}  // namespace brimhold::battle
