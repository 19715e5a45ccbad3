// What the client knows of the player's guild, or of the guilds that the player could join.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/numbers.h"
#include "data/codes.h"

namespace brimhold {

class Fields;

enum class GuildGrade { Master, SubMaster, Member };

// The player's own standing.
struct GuildMembership {
    static constexpr int kNoRequest = 2;

    std::optional<Id> ucg_idx;
    std::optional<GuildGrade> grade;
    int state_type = kNoRequest;
    ServerSeconds dt_leave_ct = 0;   // From then on the player may join or found a guild again.
    std::optional<Id> cancel_g_idx;  // The guild from which a request has just been withdrawn.

    bool requestPending() const { return state_type == 0 || state_type == 1; }
    void fields(Fields& f);
};

struct GuildInfo {
    Id ucg_idx = 0;
    std::string ucg_name;
    std::string ucg_user_name;  // Its master.
    int member_cnt = 0;
    int request_member_cnt = 0;  // Join requests that wait for an answer.
    int auto_join = 0;           // 1 admits everyone at once.
    int scgf_idx = 0;            // Its flag; 0 counts as 1.
    // These two come only for the player's own guild.
    std::string ucg_intro;
    std::string ucg_notice;

    void fields(Fields& f);
};

struct GuildMember {
    Id user_index = 0;
    std::string user_name;
    GuildGrade grade = GuildGrade::Member;
    ServerSeconds dt_join = 0;
    ServerSeconds last_login = 0;

    void fields(Fields& f);
};

// Fetched anew whenever the player opens the guild screens, which then change it in place. The
// conquest map empties it when it is left.
struct GuildRecord {
    bool fetched = false;
    std::optional<GuildMembership> my_info;
    std::optional<GuildInfo> guild_info;
    std::vector<GuildMember> guild_members;
    std::optional<GuildInfo> request_guild;  // The guild that the player has asked to join.
    std::vector<GuildInfo> random_guilds;    // Those that the finder suggests.

    bool inGuild() const { return my_info && guild_info; }
    // 0 outside a guild, also while one has yet to answer the player's request.
    Id guildIndex() const { return inGuild() ? my_info->ucg_idx.value_or(guild_info->ucg_idx) : 0; }
    void fields(Fields& f);
};

// A reply as it is kept: the guild that the player has asked to join heads the suggestions, and
// the others then follow from the last to the first.
GuildRecord guildRecordOf(GuildRecord reply);

}  // namespace brimhold
