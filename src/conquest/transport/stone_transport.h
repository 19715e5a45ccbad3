// What the map's transport button does: it gets the guild's members and opens the popup with them.
#pragma once

#include "conquest/transport/api.h"
#include "conquest/war/war_state.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::conquest {

class StoneTransport {
public:
    // The popup opens in `layer`. The scope and the state are those of the map.
    StoneTransport(Canvas layer, Scope& scope, WarState& war);

    void open();
    // An overlay may have changed who is in the guild.
    void forgetMembers() { membersEnd_ = 0; }

private:
    void received(const MemberListReply& reply);
    void transportfcn();

    Game& game_;
    Canvas layer_;
    Scope& scope_;
    WarState& war_;
    std::vector<Recipient> members_;  // Without the player.
    EndTime membersEnd_ = 0;          // Until then they are not asked for again.
};

}  // namespace brimhold::conquest
