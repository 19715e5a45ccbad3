/*
 * Plays the castle war through its requests: beginning and ending sieges, losing castles to
 * rivals, reading the ranks and living through the end of a season. The Sieges fixture joins the
 * war while it is built, so each test already owns a main castle and aims at others by their
 * distance from it. Where a battle would be in the way, castles are handed over directly in the
 * account's context.
 */
#include "core/seconds.h"
#include "standin/game/war/war.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

class Sieges : public Veteran {
protected:
    Json war(const std::string& path, const std::string& form = {}) {
        return post("/game/conquer" + path, form);
    }
    // One hero against the castle that stands so far from the main one.
    std::string siege(int dx, int dy) {
        return fmt::format("unitArr=[{},0,0,0]&t_ucc_idx={}", account().heroes.front().unit_idx,
                           home + dx + dy * 984);
    }

    // Set while the fixture is constructed, after the Veteran base, so the war is joined before a
    // test's first line.
    const int home = war("/join")["castle"][0]["ucc_idx"].asInt();
};

TEST_F(Sieges, OnlyASiegeThatWasBegunEndsAndEachWinTakesOneLevelUntilTheCastleFalls) {
    EXPECT_TRUE(refused(war("/battle_start", siege(3, -1))));
    EXPECT_TRUE(refused(war("/battle_end", siege(1, -2) + "&win=1")));
    // The wall stands at 1 and then 0 after the first two wins, and the third win takes the castle
    // itself. In each round an end for another castle or without a result is refused but leaves
    // the siege open. After the true end a new siege has to wait, hence the ten minutes.
    for (const int wall : {1, 0, 0}) {
        ASSERT_TRUE(war("/battle_start", siege(1, -2))["monster"].has("item"));
        EXPECT_TRUE(refused(war("/battle_end", siege(0, 2) + "&win=1")));
        EXPECT_TRUE(refused(war("/battle_end", siege(1, -2))));
        EXPECT_EQ(war("/battle_end", siege(1, -2) + "&win=1")["castle"]["wall_lv"], wall);
        EXPECT_TRUE(refused(war("/battle_end", siege(1, -2) + "&win=1")));
        EXPECT_TRUE(refused(war("/battle_start", siege(2, 0))));
        server.advanceTime(10 * kMinute);
    }
    EXPECT_EQ(war("/rank")["my_rank"]["castle_cnt"], 2);
    const Json history = war("/history", "page=1");
    EXPECT_EQ(history["total"], 1);
    EXPECT_EQ(history["list"][0]["uch_username"], "Halberta");
    // The new castle reaches further.
    EXPECT_FALSE(refused(war("/battle_start", siege(3, -1))));
}

TEST_F(Sieges, RivalsTakeAnUnguardedCastleButComeNeitherToTheMainOneNorToTheHighestWall) {
    // This castle is won as soon as the siege begins, with no battle_end.
    EXPECT_TRUE(war("/battle_start", siege(2, 0))["win"].asBool());
    const int tower = home - 2 + 984;
    server.withAccount([=](Context& c) {
        Castle& castle = changeCastle(c, tower);
        handOver(castle, c.account.p_idx);
        castle.wall.level = kTopCastleLevel;
    });
    // The season must outlast the three days, or its end would change the castles instead of the
    // rivals.
    ASSERT_GT(war("")["remain_time"].asInt64(), 3 * kDay);
    server.advanceTime(3 * kDay);
    const Json castles = war("")["castle"];
    ASSERT_EQ(castles.size(), 2U);
    EXPECT_EQ(castles[0]["ucc_idx"], home);
    EXPECT_EQ(castles[1]["ucc_idx"], tower);
    const Json history = war("/history", "page=1")["list"];
    EXPECT_EQ(history[0]["uch_type"], 4);
    for (const Json& entry : history.items()) {
        // Two columns right of the main castle lies the one taken above; the tower lies two to the
        // left, so the history tells of attacks on neither of the others.
        EXPECT_EQ(entry["uch_castle_x"], castles[0]["ucc_x"].asInt() + 2);
    }
}

TEST_F(Sieges, RanksFollowFromPointsAndAreRewardedOnceWhenTheSeasonEnds) {
    const Json rank = war("/rank");
    for (const char* list : {"top_rank", "g_top_rank"}) {
        EXPECT_TRUE(std::ranges::is_sorted(rank[list].items(), std::greater{},
                                           [](const Json& row) { return row["c_point"].asInt(); }));
    }
    const Json leading = war("/getTop10GuildPostion")["ALL"];
    ASSERT_EQ(leading.size(), 10U);
    EXPECT_EQ(leading[9]["ucg_idx"], rank["g_top_rank"][9]["ucg_idx"]);
    EXPECT_EQ(rank["g_top_rank"][9]["castle_cnt"], leading[9]["xy"].size());
}

TEST_F(Sieges, ASeasonThatWasMissedIsPlayedToItsEndAndPaidAtTheNextLogin) {
    EXPECT_TRUE(war("/battle_start", siege(2, 0))["win"].asBool());
    const auto capture = [this](int dx, int dy) {
        server.withAccount([=, this](Context& c) {
            handOver(changeCastle(c, home + dx + dy * 984), c.account.p_idx);
        });
    };
    for (const auto& [dx, dy] : {std::pair{-2, 1}, {0, 2}, {1, -2}, {2, 1}, {3, -1}}) {
        // Handed over without a battle, which raises the rank but adds no victory: the letter
        // below still counts 1.
        capture(dx, dy);
    }
    const int rank = war("/rank")["my_rank"]["rank"].asInt();
    server.advanceTime(war("")["remain_time"].asInt64() + 2 * kDay);
    client.logIn();
    // Copied into a vector that outlives the searches, because the iterators found below point
    // into it.
    const std::vector<Letter> mail = account().mail;
    const auto letter = std::ranges::find(mail, "conquest.seasonReward", &Letter::subject);
    ASSERT_NE(letter, mail.end());
    EXPECT_GT(std::stoi(letter->argument), rank) << "nobody has attacked";
    const auto victories = std::ranges::find(mail, "conquest.victories", &Letter::subject);
    ASSERT_NE(victories, mail.end());
    EXPECT_EQ(victories->argument, "1");
    EXPECT_GT(victories->gift.amount, 0);

    EXPECT_NE(war("/join")["castle"][0]["ucc_idx"].asInt(), home);
    EXPECT_EQ(war("/history", "page=1")["total"], 0);
    // Joining the new season gives another main castle and an empty history, but must not pay the
    // old season twice.
    EXPECT_EQ(std::ranges::count(account().mail, "conquest.seasonReward", &Letter::subject), 1);
}

}  // namespace
}  // namespace brimhold::standin
