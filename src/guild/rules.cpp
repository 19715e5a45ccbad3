/*
 * Works out guild orders, waits, counts and outcomes from the arguments alone, with nothing drawn,
 * sent or kept between calls. The limits come from the spec that guildRules() picks, and the
 * present time is passed in as server seconds instead of being read from a clock.
 */
#include "guild/rules.h"

#include <algorithm>

#include "core/fields.h"

namespace brimhold::guild {
namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;
constexpr int kHoursInDay = 24;

}  // namespace

ConquerGuildSpec guildRules(std::span<const ConquerGuildSpec> rows) {
    return rows.empty() ? fromJson<ConquerGuildSpec>(Json::object()) : rows.front();
}

int leaveWaitHours(const ConquerGuildSpec& rules) {
    // Whole hours only: 5400 seconds give 1.
    return rules.guild_leave_ct / kHour;
}

std::vector<GuildMember> inMemberOrder(std::vector<GuildMember> members) {
    // Pairs compare the grade first and the joining time second. Members equal in both keep the
    // order they came in.
    std::ranges::stable_sort(members, {}, [](const GuildMember& member) {
        return std::pair(member.grade, member.dt_join);
    });
    return members;
}

void fillPost(std::vector<GuildMember>& members, GuildGrade post, Id user_index) {
    for (GuildMember& member : members) {
        // Tested before the grade, so that a member who already holds the post keeps it. An index
        // that matches nobody still empties the post.
        if (user_index != 0 && member.user_index == user_index) {
            member.grade = post;
        } else if (member.grade == post) {
            member.grade = GuildGrade::Member;
        }
    }
}

Absence absenceSince(ServerSeconds last_login, ServerSeconds now) {
    // A login later than `now` counts as 0 hours.
    const std::int64_t hours = std::max<std::int64_t>(now - last_login, 0) / kHour;
    if (hours < kHoursInDay) {
        return {.count = hours};
    }
    // Rounded up: 24 hours give (24 + 23) / 24 = 1 day, and 25 give 2.
    return {.count = (hours + kHoursInDay - 1) / kHoursInDay, .inDays = true};
}

std::optional<RejoinWait> rejoinWait(const GuildRecord& record, ServerSeconds now) {
    if (!record.my_info || now >= record.my_info->dt_leave_ct) {
        return std::nullopt;
    }
    // Raised to a minute, so that 20 seconds read as 0 hours 1 minute. 3725 seconds give 1 hour 2
    // minutes.
    const std::int64_t left = std::max<std::int64_t>(record.my_info->dt_leave_ct - now, kMinute);
    return RejoinWait{.hours = left / kHour, .minutes = left % kHour / kMinute};
}

RowButton buttonOfRow(const GuildRecord& record, const GuildInfo& row,
                      const ConquerGuildSpec& rules) {
    if (record.my_info && record.my_info->requestPending()) {
        const bool asked = record.request_guild && record.request_guild->ucg_idx == row.ucg_idx;
        return asked ? RowButton::Withdraw : RowButton::None;
    }
    return row.member_cnt == rules.member_max_cnt ? RowButton::None : RowButton::Join;
}

int countRequests(int known, int page, int onPage) {
    const int seen = (page - 1) * kRequestsOnPage + onPage;
    // Four requests on page 3 make 24, whatever `known` says. A full page 3 proves at least 30, so
    // a known 42 stands and a known 25 becomes 30.
    return onPage < kRequestsOnPage ? seen : std::max(known, seen);
}

JoinOutcome joinOutcome(const GuildRecord& reply, const GuildInfo& row,
                        const ConquerGuildSpec& rules) {
    if (!reply.my_info) {
        return JoinOutcome::Failed;
    }
    const bool crowded = row.request_member_cnt == rules.ja_max_guild_cnt;
    if (!reply.guild_info) {
        return crowded ? JoinOutcome::NoMoreRequests : JoinOutcome::Waiting;
    }
    // A full guild admits nobody, even with auto_join set; the outcome is then chosen by
    // `crowded`.
    if (reply.guild_info->member_cnt < rules.member_max_cnt && reply.guild_info->auto_join == 1) {
        return JoinOutcome::Admitted;
    }
    return crowded ? JoinOutcome::Crowded : JoinOutcome::Sent;
}

}  // namespace brimhold::guild
