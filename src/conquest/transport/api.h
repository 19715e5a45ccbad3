// The requests of the stone transport.
#pragma once

#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::conquest {

struct Recipient {
    Id user_index = 0;
    std::string user_name;  // Two dashes for a member who has none.

    void fields(Fields& f);
};

struct MemberListReply {
    std::optional<std::vector<Recipient>> guild_members;
    BRIMHOLD_FIELDS(guild_members)
};

struct SendStoneReply {
    struct Stones {
        int r_s_cnt = 0;  // Here it is what may still be sent today.
        int s_cnt = 0;
        BRIMHOLD_FIELDS(r_s_cnt, s_cnt)
    };

    std::optional<Stones> conquer;
    BRIMHOLD_FIELDS(conquer)
};

namespace api {

void guildMemberList(Game&, Scope&, Handler<MemberListReply>);
void sendStone(Game&, Scope&, Id s_user, int s_cnt, Handler<SendStoneReply>);

}  // namespace api
}  // namespace brimhold::conquest
