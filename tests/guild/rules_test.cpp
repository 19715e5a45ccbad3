/*
 * Checks the guild rules as plain functions on records built by hand, with no server or screen.
 * Times are offsets from kNow and limits come from kRules, so the cases can sit right at a
 * boundary. Most tests are tables of input and expected result, and the streamed input names the
 * failing row where one is given.
 */
#include "guild/rules.h"

#include <gmock/gmock.h>

namespace brimhold::guild {
namespace {

using enum GuildGrade;
using testing::ElementsAre;

constexpr ServerSeconds kNow = 1'800'000'000;
constexpr int kHour = 3600;
const ConquerGuildSpec kRules{.ja_max_guild_cnt = 20, .member_max_cnt = 30};

// Reads the ids through inMemberOrder, so the tests see the order in which members stand and not
// the one in which they are stored.
std::vector<Id> idsOf(const std::vector<GuildMember>& members) {
    std::vector<Id> ids;
    for (const GuildMember& member : inMemberOrder(members)) {
        ids.push_back(member.user_index);
    }
    return ids;
}

TEST(GuildRules, MembersStandByGradeAndSeniorityAndAPostGoesByIndex) {
    std::vector<GuildMember> members{{1, "false", Member, 50},
                                     {2, "false", Member, 40},
                                     {3, "Cy", SubMaster, 60},
                                     {4, "Di", Master, 45}};
    // Grade decides first, then the smaller last number: 2 with 40 stands before 1 with 50.
    EXPECT_THAT(idsOf(members), ElementsAre(4, 3, 2, 1));
    fillPost(members, SubMaster, 1);
    EXPECT_THAT(idsOf(members), ElementsAre(4, 1, 2, 3));
    fillPost(members, Master, 3);
    // Index 0 matches no member, so the post is only vacated: 1 falls back among the members,
    // behind 4, as 50 is more than 45.
    fillPost(members, SubMaster, 0);
    EXPECT_THAT(idsOf(members), ElementsAre(3, 2, 4, 1));
}

TEST(GuildRules, WithoutTheirRowTheUsualRulesHold) {
    const ConquerGuildSpec rules = guildRules({});
    EXPECT_THAT((std::array{rules.ja_max_guild_cnt, rules.member_max_cnt, rules.guild_make_cost}),
                ElementsAre(50, 30, 50));
}

TEST(GuildRules, AnAbsenceIsToldInHoursAndThenInBegunDays) {
    for (const auto& [hours, expected] : {std::pair<int, Absence>{-2, {0, false}},
                                          {23, {23, false}},
                                          {24, {1, true}},
                                          {25, {2, true}},
                                          {48, {2, true}},
                                          {49, {3, true}}}) {
        // Begun days round up, so 25 hours read as 2 days, while a time two hours ahead of now
        // counts as 0 hours.
        EXPECT_EQ(absenceSince(kNow - ServerSeconds{hours} * kHour, kNow), expected) << hours;
    }
}

TEST(GuildRules, TheWaitAfterLeavingNeverReadsZero) {
    using Case = std::pair<int, std::optional<RejoinWait>>;
    // Minutes round down, 61 seconds to 1 and 7500 to 2 hours 5, but 59 seconds are raised to 1
    // minute. Only a wait that is over gives nullopt.
    for (const auto& [left, expected] : {Case{0, std::nullopt},
                                         {59, RejoinWait{0, 1}},
                                         {61, RejoinWait{0, 1}},
                                         {3599, RejoinWait{0, 59}},
                                         {3600, RejoinWait{1, 0}},
                                         {7500, RejoinWait{2, 5}}}) {
        const GuildRecord record{.my_info = GuildMembership{.dt_leave_ct = kNow + left}};
        EXPECT_EQ(rejoinWait(record, kNow), expected) << left;
    }
}

TEST(GuildRules, OnlyTheGuildThatWasAskedHasAButtonWhileARequestIsPending) {
    const GuildInfo full{.ucg_idx = 1, .member_cnt = 30};
    const GuildInfo roomy{.ucg_idx = 2, .member_cnt = 29};
    // The asked guild is passed twice, yet it is listed once and moves to the front.
    GuildRecord record = guildRecordOf(
        {.request_guild = full, .random_guilds = {roomy, full, GuildInfo{.ucg_idx = 3}}});
    EXPECT_THAT(record.random_guilds, ElementsAre(testing::Field(&GuildInfo::ucg_idx, 1),
                                                  testing::Field(&GuildInfo::ucg_idx, 3),
                                                  testing::Field(&GuildInfo::ucg_idx, 2)));
    EXPECT_EQ(buttonOfRow(record, full, kRules), RowButton::None);
    EXPECT_EQ(buttonOfRow(record, roomy, kRules), RowButton::Join);

    // State 1 marks the pending request. It outweighs the member count: the full guild can now be
    // withdrawn from, and the roomy one loses its Join.
    record.my_info = GuildMembership{.state_type = 1};
    EXPECT_EQ(buttonOfRow(record, full, kRules), RowButton::Withdraw);
    EXPECT_EQ(buttonOfRow(record, roomy, kRules), RowButton::None);
}

TEST(GuildRules, APageOfRequestsCorrectsTheirCount) {
    EXPECT_EQ(countRequests(2, 1, 4), 4);
    // A page holds ten, so one row on page 2 makes 10 + 1 = 11. A full page proves only a minimum:
    // 2 rises to 10, but 13 stays.
    EXPECT_EQ(countRequests(13, 2, 1), 11);
    EXPECT_EQ(countRequests(2, 1, 10), 10);
    EXPECT_EQ(countRequests(13, 1, 10), 13);
}

TEST(GuildRules, AJoinReplyIsReadByWhatItHolds) {
    struct Case {
        std::optional<GuildInfo> guild_info;
        int listedRequests;
        JoinOutcome expected;
    };
    const GuildInfo open{.member_cnt = 29, .auto_join = 1};
    const GuildInfo openButFull{.member_cnt = 30, .auto_join = 1};
    // Admission needs auto_join and a free place, 29 of 30, and does not depend on the 20
    // requests. Otherwise the request count tells Waiting from NoMoreRequests.
    for (const auto& [guild_info, requests, expected] :
         {Case{open, 20, JoinOutcome::Admitted},
          {openButFull, 19, JoinOutcome::Sent},
          {GuildInfo{}, 20, JoinOutcome::Crowded},
          {std::nullopt, 19, JoinOutcome::Waiting},
          {std::nullopt, 20, JoinOutcome::NoMoreRequests}}) {
        EXPECT_EQ(joinOutcome({.my_info = GuildMembership{}, .guild_info = guild_info},
                              {.request_member_cnt = requests}, kRules),
                  expected);
    }
    // Without my_info the reply counts as failed, even for the guild that admits above.
    EXPECT_EQ(joinOutcome({.guild_info = open}, {}, kRules), JoinOutcome::Failed);
}

}  // namespace
}  // namespace brimhold::guild
