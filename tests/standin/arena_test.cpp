/*
 * Plays the arena over HTTP against a clock that moves when a test advances it. battle_new opens a
 * battle and takes a point, battleEnd settles it and reports the gain, and main tells score, rank
 * and the time left. The tests walk from a running season through its end to the reset, after
 * which main shows the finished season as prev_myrank.
 */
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
    // The first battleEnd has used up the open battle, so the same win cannot be claimed again.
    EXPECT_TRUE(refused(post("/game/arena/battleEnd", "win=1")));
    EXPECT_EQ(post("/game/arena/main")["myrank"]["score"].asInt(), score + gain);
}

TEST_F(Veteran, AnArenaSeasonClosesAndIsThenRewardedAndAnnouncedOnce) {
    const Json before = post("/game/arena/main");
    server.advanceTime(before["remain_end_time"].asInt());
    EXPECT_TRUE(refused(post("/game/arena/battle_new")));
    const Json closed = post("/game/arena/main");
    EXPECT_GT(closed["myrank"]["rank"].asInt(), before["myrank"]["rank"].asInt())
        << "the rivals have gone on fighting";

    server.advanceTime(closed["remain_reset_time"].asInt());
    const Json after = post("/game/arena/main");
    EXPECT_EQ(after["prev_myrank"]["rank"], closed["myrank"]["rank"]);
    EXPECT_EQ(after["rank"][0]["p_point"], 0) << "all begin anew";
    EXPECT_EQ(after["myrank"]["score"].asInt(), 0);
    // The old rank is handed out once: the request before took it, so this one gets 0.
    EXPECT_EQ(post("/game/arena/main")["prev_myrank"]["rank"].asInt(), 0);
    EXPECT_EQ(std::ranges::count(account().mail, "arena.seasonReward", &Letter::subject), 2);
}

TEST_F(Veteran, AnArenaBattleThatOutlastsItsSeasonCountsForTheNext) {
    // Sixty seconds before the end a battle may still begin; the second step lands sixty seconds
    // past the reset.
    server.advanceTime(post("/game/arena/main")["remain_end_time"].asInt() - 60);
    EXPECT_FALSE(refused(post("/game/arena/battle_new")));
    server.advanceTime(post("/game/arena/main")["remain_reset_time"].asInt() + 60);

    const int gain = post("/game/arena/battleEnd", "win=1")["point"].asInt();
    EXPECT_GT(gain, 0);
    const Json next = post("/game/arena/main");
    EXPECT_EQ(next["myrank"]["score"].asInt(), gain);
    EXPECT_GT(next["prev_myrank"]["rank"].asInt(), 0);
}

}  // namespace
}  // namespace brimhold::standin
