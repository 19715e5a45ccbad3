/*
 * Sends the two requests of the stone transport, one for the guild's members and one that gives
 * `s_cnt` stones to the member `s_user`, and passes each reply to the caller's handler.
 */
#include "conquest/transport/api.h"

#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::conquest {

void Recipient::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, user_index, user_name)
    if (user_name.empty()) {
        // Checked after the fields have been visited, so a missing name is covered as well as an
        // empty one.
        user_name = "--";
    }
}

void api::guildMemberList(Game& game, Scope& scope, Handler<MemberListReply> handler) {
    game.net.send<MemberListReply>(
        scope, {.url = "/game/guild/guildMemberList", .brings = kAnything}, std::move(handler));
}

void api::sendStone(Game& game, Scope& scope, Id s_user, int s_cnt,
                    Handler<SendStoneReply> handler) {
    game.net.send<SendStoneReply>(scope,
                                  {.url = "/game/conquer/send_stone",
                                   .data = {{"s_user", s_user}, {"s_cnt", s_cnt}},
                                   .brings = &SendStoneReply::conquer},
                                  std::move(handler));
}

}  // namespace brimhold::conquest
