/*
 * Follows friends, explorations, recommender prizes and account links over repeated requests and
 * passing days. The tests check less what a single reply says than what happens when the same
 * thing is asked again: too early, a second time, or a day later. Letters are counted by subject,
 * so a present given twice shows up in the count.
 */
#include <set>

#include "core/seconds.h"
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

    // After two hours the hero can be called back. The pay comes once, and the same land stays
    // closed until a day has gone by.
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
        // Exactly one of the two must be true. Prize 2 can be taken once, and taking it does not
        // yet earn prize 3.
        EXPECT_NE(refused(post("/game/item/recomReward", fmt::format("idx={}", idx))), granted)
            << idx;
    }
}

TEST_F(Veteran, FriendsSendBpAndBringOthersUntilEveryPrizeIsEarned) {
    const auto letters = [this](std::string_view subject) {
        return std::ranges::count(account().mail, subject, &Letter::subject);
    };
    const std::size_t heroes = account().heroes.size();
    const auto lastSeen = [this] {
        // Relative to the server's clock, since the plain time would differ each day even if the
        // friend's absence did not.
        return client.logIn()["gameFriends"][0]["p_lastlogin_time"].asInt64() - server.time();
    };
    std::set<std::int64_t> absences;
    const auto sent = letters("friend.sentBp");
    for (int day = 0; day < 21; ++day) {
        server.advanceTime(kDay);
        absences.insert(lastSeen());
    }
    // Three letters a day for 21 days make 63.
    EXPECT_EQ(letters("friend.sentBp"), sent + 3 * 21);
    EXPECT_GT(absences.size(), 10U);
    EXPECT_EQ(account().heroes.size(), heroes + 1);
    EXPECT_EQ(letters("friend.heroCame"), 1);
    for (const int idx : {2, 3, 4}) {
        EXPECT_FALSE(refused(post("/game/item/recomReward", fmt::format("idx={}", idx)))) << idx;
    }
}

TEST_F(Beginner, OnlyTheFirstLinkOfAGuestsAccountBringsAPresent) {
    // The second number is the total so far. A login that is not a guest's brings nothing at
    // first; after a guest login it brings one present, and switching back and forth adds no more.
    for (const auto& [isGuest, presents] : {std::pair{0, 0}, {1, 0}, {0, 1}, {1, 1}, {0, 1}}) {
        post("/game/login", fmt::format("deviceID=abcdef&isGuest={}", isGuest));
        EXPECT_EQ(std::ranges::count(account().mail, "login.linked", &Letter::subject), presents);
    }
}

}  // namespace
}  // namespace brimhold::standin
