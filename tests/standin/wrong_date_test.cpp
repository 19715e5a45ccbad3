// The saved games lie on the player's PC, whose date may be wrong for one visit.
#include "core/seconds.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/world_boss.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

class WrongDate : public Veteran, public testing::WithParamInterface<ServerSeconds> {
protected:
    Json holdings() {
        const Json war = post("/game/conquer");
        const auto gifts = std::ranges::count(account().mail, "welcomeBack", &Letter::subject);
        return Json::object({{"castle", war["castle"][0]["ucc_idx"]},
                             {"stones", war["conquer"]["s_cnt"]},
                             {"points", post("/game/arena/main")["myrank"]["score"]},
                             {"gifts", gifts}});
    }

    const std::string hero = fmt::format("unitIdx={}", account().heroes.front().unit_idx);
};

TEST_P(WrongDate, CostsNothingOnceItIsPutRight) {
    post("/game/conquer/join");
    const Json before = holdings();
    const ServerSeconds boostEnd = account().p_skip_buff - kNoon;

    server.setTime(kNoon + GetParam());
    client.logIn();
    EXPECT_EQ(holdings(), before);
    const int land = account().friends.front().p_idx;
    EXPECT_FALSE(
        refused(post("/game/inquiry/goInquiry", fmt::format("f_user_index={}&{}", land, hero))));
    server.withAccount([](Context& c) { c.state<RuinsEntries>().left = 0; });

    server.setTime(kNoon + kHour);
    client.logIn();
    EXPECT_EQ(holdings(), before);
    server.withAccount([&](Context& c) {
        EXPECT_NEAR(c.account.p_skip_buff - c.now, boostEnd, 1.3 * kDay);
        EXPECT_EQ(c.midnight() - c.now, 11 * kHour);
        EXPECT_TRUE(c.state<BossRace>().isOpen(c.clock.date));
    });
    server.advanceTime(2 * kHour);
    EXPECT_FALSE(refused(post("/game/inquiry/compensation_new", hero)));

    server.advanceTime(9 * kHour);
    EXPECT_EQ(client.loginData()["personal"]["golem_count"], RuinsEntries{}.left);
    EXPECT_EQ(post("/game/raid/world", "w_idx=1")["boss"]["remain_close"], kDay);
}

INSTANTIATE_TEST_SUITE_P(ByHoursADayAndAYear, WrongDate,
                         testing::Values(-365 * kDay, -kDay, -5 * kHour, 5 * kHour, kDay,
                                         365 * kDay));

}  // namespace
}  // namespace brimhold::standin
