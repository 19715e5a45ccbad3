// Asking another player to be a friend: from the friends' pages, the chat or an arena result.
#pragma once

#include <optional>
#include <string>

#include "core/fields.h"
#include "shell/net/request.h"
#include "shell/net/verdict.h"

namespace brimhold {

class Scope;
struct Game;

// Most of these endpoints refuse by `state`. Their handlers hear of every refusal in that form.
struct StateReply : Verdict {
    static constexpr int kDone = 1;
    static constexpr int kAlreadyRequested = 3;

    std::optional<int> state;
    std::optional<int> requestCount;

    bool done() const { return state == kDone; }
    bool requestStands() const { return done() || state == kAlreadyRequested; }
    bool answers() const { return state || !msg.empty(); }
    // Whether the player is to be told anything.
    bool hasMessage() const { return refused() || !msg.empty(); }

    void fields(Fields& f) {
        Verdict::fields(f);
        BRIMHOLD_EACH_FIELD(f, state, requestCount)
    }
};

// Shows why the reply refuses, or its `msg`, if it has one.
void showMsg(Game& game, const StateReply& reply);

// Whom a friend request goes to.
struct Addressee {
    std::optional<Id> p_idx;  // Without it, `user_id` names the player.
    std::string user_id;
    bool remember = false;  // A request that stands enters `user_id` in the session's fr_request.
};

void requestFriend(Game& game, Scope& scope, const Addressee& to, Handler<StateReply> handler);

}  // namespace brimhold
