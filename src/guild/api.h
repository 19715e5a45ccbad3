// The requests of the guild screens. Each writes what was granted into `game.data.guild`.
#pragma once

#include "data/player/guild_record.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::guild {

struct GuildText;

struct FindReply {
    std::optional<GuildInfo> find_guild;
    BRIMHOLD_FIELDS(find_guild)
};

struct CreateReply : GuildRecord {
    PersonalChanges personal;
    void fields(Fields& f);
};

struct AutoJoinReply {
    int auto_join = 0;
    BRIMHOLD_FIELDS(auto_join)
};

struct FlagReply {
    std::optional<int> guild_flag;
    BRIMHOLD_FIELDS(guild_flag)
};

// A player who would be a member.
struct JoinRequest : GuildMember {
    ServerSeconds dt_state = 0;  // When it was made.
    void fields(Fields& f);
};

struct RequestListReply {
    std::vector<JoinRequest> request_members;
    BRIMHOLD_FIELDS(request_members)
};

namespace api {

void guildFind(Game&, Scope&, const std::string& guildName, Handler<FindReply>);
void guildRequest(Game&, Scope&, const GuildInfo& guild, Handler<GuildRecord>);
void guildRequestCancel(Game&, Scope&, Handler<GuildRecord>);
void guildCreate(Game&, Scope&, const std::string& guildName, Handler<CreateReply>);

void setGuildText(Game&, Scope&, const GuildText& subject, const std::string& text, Handler<>);
void guildFlag(Game&, Scope&, int scgf_idx, Handler<FlagReply>);
void guildBan(Game&, Scope&, Id user_index, Handler<>);
void guildLeave(Game&, Scope&, Handler<GuildRecord>);

void guildMasterMandate(Game&, Scope&, const GuildMember& heir, Handler<>);
// 0 leaves the post vacant.
void guildSubMasterMandate(Game&, Scope&, Id user_index, Handler<>);
// The server switches automatic admission over.
void guildAutoJoin(Game&, Scope&, Handler<AutoJoinReply>);
void guildRemove(Game&, Scope&, Handler<GuildRecord>);

void guildRequestList(Game&, Scope&, int page, Handler<RequestListReply>);
void guildJoinConsent(Game&, Scope&, const JoinRequest& request, Handler<>);
void guildJoinRefusal(Game&, Scope&, const JoinRequest& request, Handler<>);

}  // namespace api
}  // namespace brimhold::guild
