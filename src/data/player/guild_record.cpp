#include "data/player/guild_record.h"

#include <algorithm>

#include "core/fields.h"

namespace brimhold {
namespace {

// A player who has no name is sent as false, and is shown as that word.
void playerName(Fields& f, std::string_view key, std::string& name) {
    f(key, name);
    if (f.isReading() && f.find(key).isBool()) {
        name = "false";
    }
}

}  // namespace

void GuildMembership::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucg_idx, grade, state_type, dt_leave_ct, cancel_g_idx)
}

void GuildInfo::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucg_idx, ucg_name, member_cnt, request_member_cnt, auto_join, scgf_idx,
                        ucg_intro, ucg_notice)
    playerName(f, "ucg_user_name", ucg_user_name);
}

void GuildMember::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, user_index, grade, dt_join, last_login)
    playerName(f, "user_name", user_name);
}

void GuildRecord::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, my_info, guild_info, guild_members, request_guild, random_guilds)
    // As the reply to a join request names the list.
    f.alias("guild_member", guild_members);
}

GuildRecord guildRecordOf(GuildRecord reply) {
    reply.fetched = true;
    std::vector<GuildInfo>& guilds = reply.random_guilds;
    if (const std::optional<GuildInfo>& asked = reply.request_guild) {
        std::erase_if(guilds, [&](const GuildInfo& row) { return row.ucg_idx == asked->ucg_idx; });
        guilds.push_back(*asked);
        std::ranges::reverse(guilds);
    } else if (reply.my_info && reply.my_info->requestPending() && !guilds.empty()) {
        // A server that does not name it puts it first, and it must be possible to withdraw.
        reply.request_guild = guilds.front();
    }
    return reply;
}

}  // namespace brimhold
