#include "common/flows/friend_request.h"

#include "shell/game.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"

namespace brimhold {

void showMsg(Game& game, const StateReply& reply) {
    if (reply.hasMessage()) {
        game.popups.notice(reply.reason());
    }
}

void requestFriend(Game& game, Scope& scope, const Addressee& to, Handler<StateReply> handler) {
    const auto store = [&game, to](const StateReply& reply) {
        if (to.remember && reply.requestStands() && !to.user_id.empty()) {
            game.session.fr_request.push_back(to.user_id);
        }
    };
    const Form form = to.p_idx ? Form{{"fr_p_idx", *to.p_idx}} : Form{{"fr_p_user_id", to.user_id}};
    game.net.send<StateReply>(scope,
                              {.url = "/game/friend/requestFriend",
                               .data = form,
                               .brings = &StateReply::answers,
                               .store = store,
                               .readsRefusal = true},
                              std::move(handler));
}

}  // namespace brimhold
