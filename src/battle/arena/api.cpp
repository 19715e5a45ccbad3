#include "battle/arena/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"
#include "shell/popups/popups.h"

namespace brimhold::battle {
namespace {

struct MessageReply {
    std::string msg;
    BRIMHOLD_FIELDS(msg)
};

}  // namespace

void ArenaEndReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, rank, gold, f_point, point, personal)
    // The server sends false for no score.
    if (const Json& score = f.find("totalScore"); !score.isBool()) {
        totalScore = score.integer();
    }
}

void api::battleEnd(Game& game, Scope& scope, bool win, Handler<ArenaEndReply> handler) {
    const auto store = [&game](const ArenaEndReply& reply) {
        game.data.player.replace(reply.personal);
    };
    game.net.send<ArenaEndReply>(
        scope, {.url = "/game/arena/battleEnd", .data = {{"win", int{win}}}, .store = store},
        std::move(handler));
}

void api::requestFriend(Game& game, Scope& scope, Id fr_p_idx) {
    game.net.send<MessageReply>(
        scope, {.url = "/game/friend/requestFriend", .data = {{"fr_p_idx", fr_p_idx}}},
        [&game](const MessageReply& reply) { game.popups.notice(reply.msg); });
}

}  // namespace brimhold::battle
