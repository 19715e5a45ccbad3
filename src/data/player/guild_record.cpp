#include "data/player/guild_record.h"

#include <algorithm>

#include "core/fields.h"

namespace brimhold {

void GuildMembership::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucg_idx, grade, state_type, dt_leave_ct, cancel_g_idx)
}

void GuildInfo::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucg_idx, ucg_name, ucg_user_name, member_cnt, request_member_cnt,
                        auto_join, scgf_idx, ucg_intro, ucg_notice)
}

void GuildMember::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, user_index, user_name, grade, dt_join, last_login)
}

void GuildRecord::fields(Fields& f){
    BRIMHOLD_EACH_FIELD(f, my_info, guild_info, guild_members, request_guild, random_guilds)}

GuildRecord guildRecordOf(GuildRecord reply) {
    reply.fetched = true;
    if (const std::optional<GuildInfo>& asked = reply.request_guild) {
        std::vector<GuildInfo>& guilds = reply.random_guilds;
        std::erase_if(guilds, [&](const GuildInfo& row) { return row.ucg_idx == asked->ucg_idx; });
        guilds.push_back(*asked);
        std::ranges::reverse(guilds);
    }
    return reply;
}

}  // namespace brimhold
