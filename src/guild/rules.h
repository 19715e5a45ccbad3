// The rules of the guild screens: who may do what, in which order members stand, and how waits and
// replies are read.
#pragma once

#include <span>

#include "data/player/guild_record.h"
#include "data/specs/world_specs.h"

namespace brimhold::guild {

// The first row, or the usual rules without one.
ConquerGuildSpec guildRules(std::span<const ConquerGuildSpec> rows);
int leaveWaitHours(const ConquerGuildSpec& rules);

// The higher grades first, and within a grade those who joined first.
std::vector<GuildMember> inMemberOrder(std::vector<GuildMember> members);
// Gives a post to one member, or with 0 to nobody. Whoever held it becomes an ordinary member.
void fillPost(std::vector<GuildMember>& members, GuildGrade post, Id user_index);

// Whole hours below a day, and begun days from then on.
struct Absence {
    std::int64_t count = 0;
    bool inDays = false;

    bool operator==(const Absence&) const = default;
};
Absence absenceSince(ServerSeconds last_login, ServerSeconds now);

struct RejoinWait {
    std::int64_t hours = 0;
    std::int64_t minutes = 0;  // At least 1 within the last hour.

    bool operator==(const RejoinWait&) const = default;
};
// Nothing when the player may join or found a guild now.
std::optional<RejoinWait> rejoinWait(const GuildRecord& record, ServerSeconds now);

enum class RowButton { None, Join, Withdraw };
// While a request is pending, only the row of the guild that was asked has a button.
RowButton buttonOfRow(const GuildRecord& record, const GuildInfo& row,
                      const ConquerGuildSpec& rules);

inline constexpr int kRequestsOnPage = 10;
// How many join requests a guild has, by one page of them. Others may have come since `known` was
// told; a page that is full cannot say how many follow.
int countRequests(int known, int page, int onPage);

// A request is answered with or without the guild's record, and each has its own messages.
enum class JoinOutcome { Admitted, Sent, Crowded, Waiting, NoMoreRequests, Failed };
JoinOutcome joinOutcome(const GuildRecord& reply, const GuildInfo& row,
                        const ConquerGuildSpec& rules);

}  // namespace brimhold::guild
