// The saved games lie on the player's PC, whose date may be wrong for one visit.
#include "core/seconds.h"
#include "core/storage/database.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/world_boss.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

// Gathers what a wrong date could change into one value, so that a single comparison covers it.
// Welcome letters are counted because a jump of a year looks like a long absence.
struct WrongDate : Veteran {
    // As a new visit finds them.
    Json holdings() {
        // The request that opens a visit goes first, so whatever the server does on arrival is
        // already in the values read below.
        post("/game/test/getImageCheck");
        const Json war = post("/game/conquer");
        const Account player = account();
        const auto gifts = std::ranges::count(player.mail, "welcomeBack", &Letter::subject);
        return Json::object({{"castle", war["castle"][0]["ucc_idx"]},
                             {"stones", war["conquer"]["s_cnt"]},
                             {"points", post("/game/arena/main")["myrank"]["score"]},
                             {"gifts", gifts},
                             {"boost", client.loginData()["personal"]["skip_buff"]}});
    }
};

TEST_F(WrongDate, CostsNothingOnceItIsPutRight) {
    post("/game/conquer/join");
    const Json before = holdings();
    // A copy from before the first slip, so that the places in the loop keep meaning the same
    // heroes and friends.
    const Account player = account();
    // Heroes are on their way to two other friends.
    for (const auto& [slip, place] : {std::pair{-365 * kDay, 0},
                                      {365 * kDay, 1},
                                      {-kDay, 2},
                                      {kDay, 5},
                                      {-5 * kHour, 6},
                                      {5 * kHour, 7}}) {
        SCOPED_TRACE(slip);
        // The hero is sent while the clock is wrong, then the clock is put right with ten minutes
        // added. For a slip of -365 days the second step is 10 minutes + 365 days, so a round ends
        // 2 hours and 10 minutes after it began.
        server.advanceTime(slip);
        EXPECT_EQ(holdings(), before);
        const std::string hero = fmt::format("unitIdx={}", player.heroes[place].unit_idx);
        const int land = player.friends[place].p_idx;
        EXPECT_FALSE(refused(
            post("/game/inquiry/goInquiry", fmt::format("f_user_index={}&{}", land, hero))));

        server.advanceTime(10 * kMinute - slip);
        EXPECT_EQ(holdings(), before);
        EXPECT_GT(post("/game/raid/world", "w_idx=1")["boss"]["remain_close"].asInt(), 0);
        // Two hours must be enough for the trip however far off the clock stood at its start. A
        // finish time kept by the wrong date could hold the hero for a year.
        server.advanceTime(2 * kHour);
        EXPECT_FALSE(refused(post("/game/inquiry/compensation_new", hero)));
    }

    // With no entries left, the check below can tell a daily refill from a leftover.
    server.withAccount([](Context& c) { c.state<RuinsEntries>().left = 0; });
    // Thirty-six hours after noon a day begins, so the boss has exactly one full day left.
    server.setTime(kNoon + kDay + 12 * kHour);
    EXPECT_EQ(client.loginData()["personal"]["golem_count"], RuinsEntries{}.left);
    EXPECT_EQ(post("/game/raid/world", "w_idx=1")["boss"]["remain_close"], kDay);
}

TEST_F(WrongDate, EndsNoSeasonThatHasBegunFurtherEast) {
    // This is one hour into the next season, so by the local time of a zone further west it may
    // not have begun.
    server.advanceTime(post("/game/conquer")["remain_time"].asInt64() + kHour);
    post("/game/conquer/join");
    const Json before = holdings();
    for (const char* zone : {"EST5", "UTC"}) {
        setenv("TZ", zone, 1);
        // Makes the C library take up the changed TZ.
        tzset();
        EXPECT_EQ(holdings(), before) << zone;
        EXPECT_GT(post("/game/conquer")["remain_time"].asInt64(), 13 * kDay) << zone;
    }
}

TEST_F(WrongDate, IsForgottenOnceItHasGoneBackAndStayed) {
    server.advanceTime(-365 * kDay);
    post("/game/test/getImageCheck");
    const ServerSeconds left = post("/game/conquer")["remain_time"].asInt64();
    for (int day = 1; day <= 5; ++day) {
        server.advanceTime(kDay);
        post("/game/test/getImageCheck");
        // If the later date still counted, the remaining time would stand still. It must fall by a
        // day at a time instead, down to left - 5 * kDay.
        EXPECT_EQ(post("/game/conquer")["remain_time"], left - day * kDay);
    }
}

// The game once went by the PC's date. Some players have opened it since with the date put right,
// and some of them bought AP, as it did not grow.
TEST(WrongDateOfOld, HoldsUpNothing) {
    // The three cases are both counters missing, both set back by a year, and both set back with
    // AP at 120 and nextAt at 0. The number is the AP expected when the game is opened again.
    for (const auto& [ap, change] :
         {std::pair{70, "DELETE FROM counters WHERE name IN ('gameTime', 'date')"},
          {70,
           "UPDATE counters SET value = value - 365 * 86400 WHERE name IN ('gameTime', 'date')"},
          {120,
           "UPDATE counters SET value = value - 365 * 86400 WHERE name IN ('gameTime', 'date');"
           "UPDATE accounts SET state = json_set(state, '$.ap.points', 120, '$.ap.nextAt', 0)"}}) {
        const files::ScratchFolder folder;
        const ServerOptions options{.dataDir = folder.path(),
                                    .account = AccountKind::Veteran,
                                    .seed = 1,
                                    .cdnDir = folder.path() / "cdn"};
        {
            // The block closes this server before the database is opened and altered from outside.
            Server ahead(options);
            ahead.setTime(kNoon + 365 * kDay);
            ahead.withAccount([](Context& c) { pay(c, {RewardType::Ap, 50}); });
        }
        Database::open(folder.path() / "veteran.sqlite").execute(change);
        Server server(options);
        server.setTime(kNoon);
        server.withAccount([&](Context& c) { EXPECT_EQ(c.account.ap.points, ap); });
        server.advanceTime(2 * kHour);
        server.withAccount([&](Context& c) {
            // Two hours bring 40 AP, one in three minutes, up to the maximum: 70 becomes 110 if
            // the maximum allows it.
            EXPECT_EQ(c.account.ap.points, std::min(c.account.ap.maximum, ap + 40));
            // No hero may be away until some time in the year ahead.
            for (const OwnedHero& hero : c.account.heroes) {
                EXPECT_LE(hero.inquiry_finish, c.now);
            }
        });
    }
}

}  // namespace
}  // namespace brimhold::standin
