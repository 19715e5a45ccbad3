#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST_F(Veteran, AnArenaBattleCostsABpAndCountsOnce) {
    EXPECT_TRUE(refused(post("/game/arena/battleEnd", "win=1")));
    const int score = post("/game/arena/main")["myrank"]["score"].asInt();
    const int bp = account().bp.points;
    EXPECT_EQ(post("/game/arena/battle_new")["personal"]["p_bp_point"].asInt(), bp - 1);

    const int gain = post("/game/arena/battleEnd", "win=1")["point"].asInt();
    EXPECT_GT(gain, 0);
    EXPECT_TRUE(refused(post("/game/arena/battleEnd", "win=1")));
    EXPECT_EQ(post("/game/arena/main")["myrank"]["score"].asInt(), score + gain);
}

TEST_F(Veteran, AnArenaSeasonClosesAndIsThenRewardedAndAnnouncedOnce) {
    const Json before = post("/game/arena/main");
    const int end = before["remain_end_time"].asInt();
    server.advanceTime(end);
    EXPECT_TRUE(refused(post("/game/arena/battle_new")));

    server.advanceTime(before["remain_reset_time"].asInt() - end);
    const Json after = post("/game/arena/main");
    EXPECT_EQ(after["prev_myrank"]["rank"], before["myrank"]["rank"]);
    EXPECT_EQ(after["myrank"]["score"].asInt(), 0);
    EXPECT_EQ(post("/game/arena/main")["prev_myrank"]["rank"].asInt(), 0);
    EXPECT_EQ(std::ranges::count(account().mail, "arena.seasonReward", &Letter::subject), 2);
}

}  // namespace
}  // namespace brimhold::standin
