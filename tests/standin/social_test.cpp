#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST_F(Veteran, AnExplorationTakesItsTimeAndPaysOnceForEachLandAndDay) {
    const std::string hero = fmt::format("unitIdx={}", account().heroes.front().unit_idx);
    const std::string trip =
        fmt::format("f_user_index={}&{}", account().friends.front().p_idx, hero);
    EXPECT_TRUE(refused(post("/game/inquiry/goInquiry", "f_user_index=9001&" + hero)));
    EXPECT_FALSE(refused(post("/game/inquiry/goInquiry", trip)));
    EXPECT_TRUE(refused(post("/game/inquiry/compensation_new", hero)));

    server.advanceTime(7200);
    const std::int64_t before = account().friendship;
    const int points = post("/game/inquiry/compensation_new", hero)["dropItem"]["point"].asInt();
    EXPECT_GT(points, 0);
    EXPECT_EQ(account().friendship, before + points);
    EXPECT_TRUE(refused(post("/game/inquiry/compensation_new", hero)));
    EXPECT_TRUE(refused(post("/game/inquiry/goInquiry", trip)));
    server.advanceTime(86'400);
    EXPECT_FALSE(refused(post("/game/inquiry/goInquiry", trip)));
}

TEST_F(Veteran, RecommenderPrizesAreTakenInTurnOnceTheyAreEarned) {
    for (const auto& [idx, granted] :
         {std::pair{1, false}, {3, false}, {2, true}, {2, false}, {3, false}}) {
        EXPECT_NE(refused(post("/game/item/recomReward", fmt::format("idx={}", idx))), granted)
            << idx;
    }
}

}  // namespace
}  // namespace brimhold::standin
