#include <set>

#include "core/seconds.h"
#include "standin/game/guilds.h"
#include "standin/game/war/history.h"
#include "standin/game/war/war.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

// Castles are numbered row by row, so a step of one row adds 984: beside(-1, 2) is home - 1 +
// 1968.
constexpr int kWorldSide = 984;
// Sectors are 24 spots wide and 41 to a row. As 821 - 1 = 20 * 41 + 0, this one starts at x = 1
// and y = 20 * 24 + 1 = 481.
constexpr int kHomeSector = 821;

class WarWorld : public Veteran {
protected:
    Json war(const std::string& path, const std::string& form = {}) {
        return post("/game/conquer" + path, form);
    }
    // The castle that stands so far from the main one.
    int beside(int dx, int dy) const { return home + dx + dy * kWorldSide; }
    Json onCastle(const std::string& path, int ucc_idx, const std::string& more = {}) {
        return war(path, fmt::format("ucc_idx={}{}", ucc_idx, more));
    }
    // Goes straight to handOver and not through siegeTarget, so a test can take a castle wherever
    // it lies.
    void capture(int ucc_idx) {
        server.withAccount(
            [=](Context& c) { handOver(changeCastle(c, ucc_idx), c.account.p_idx); });
    }
    // A Refusal counts as no. Another exception passes through and fails the test.
    bool mayAttack(int ucc_idx) {
        try {
            server.withAccount([=](Context& c) { siegeTarget(c, ucc_idx); });
            return true;
        } catch (const Refusal&) {
            return false;
        }
    }

    // The initializer sends the join request, after Veteran is constructed and before the test
    // body runs. A second join is therefore refused.
    const int home = war("/join")["castle"][0]["ucc_idx"].asInt();
};

TEST_F(WarWorld, SectorsListTheirOwnCastlesOnceAndAsTheyAreToldOneByOne) {
    for (const auto& [sector, corner] :
         {std::pair{1, Spot{1, 1}}, {kHomeSector, {1, 481}}, {1681, {961, 961}}}) {
        const Json castles = war("/getSellData", fmt::format("sector={}", sector))["kdata"];
        std::set<int> seen;
        for (const Json& castle : castles.items()) {
            EXPECT_TRUE(
                (Spot{castle["ucc_x"].asInt(), castle["ucc_y"].asInt()}.liesIn(corner, 24)));
            EXPECT_TRUE(seen.insert(castle["ucc_idx"].asInt()).second);
            const Json told = onCastle("/castle_info", castle["ucc_idx"].asInt())["castle"];
            // Laying the listed fields over the told ones must change nothing, so the two answers
            // agree and the list has no field of its own.
            EXPECT_EQ(Json(told).merge(castle), told);
        }
        EXPECT_GT(seen.size(), 80U);
        EXPECT_EQ(seen.contains(home), sector == kHomeSector);
    }
    // There are 41 * 41 = 1681 sectors, so this is the first number past the end.
    EXPECT_TRUE(war("/getSellData", "sector=1682")["isError"].asBool());
    EXPECT_TRUE(refused(onCastle("/castle_info", beside(1, 0))));
    EXPECT_TRUE(refused(onCastle("/castle_info", -5)));
}

TEST_F(WarWorld, GuildsHoldCastlesAllOverTheGridAndAFellowMemberLivesNextDoor) {
    server.withAccount([&](Context& c) {
        Guilds guilds(c);
        std::set<int> holders;
        const std::vector<Castle> held = heldCastles(c);
        for (const Castle& castle : held) {
            // A holder without a guild gives null and is left out. Equal counts below then mean
            // that no guild is without a castle.
            if (const Guild* guild = guilds.of(castle.user_index)) {
                holders.insert(guild->ucg_idx);
            }
        }
        EXPECT_NEAR(held.size(), 4000, 500);
        EXPECT_EQ(holders.size(), guilds.all().size());

        // This is a copy, so it has to be saved before the server's answers can show the new
        // member.
        Guild joined = guilds.all().back();
        joined.members.push_back({.p_idx = c.account.p_idx});
        guilds.save(joined);
    });
    const Json mine = war("")["conquer"]["ucg_idx"];
    EXPECT_NE(mine, 0);
    EXPECT_EQ(onCastle("/castle_info", beside(-3, 0))["castle"]["ucg_idx"], mine);
}

TEST_F(WarWorld, OnlyAnOpenCastleWithinReachCanBeBesieged) {
    const int inTruce = beside(-1, -2);
    const int tooFar = beside(3, -1);
    for (const int closed : {home, inTruce, beside(-1, 2), beside(3, 0), tooFar}) {
        EXPECT_FALSE(mayAttack(closed)) << closed;
    }
    EXPECT_TRUE(mayAttack(beside(2, 0)));

    // Seen from the new castle, tooFar is one step away in both directions: (3, -1) - (2, 0) = (1,
    // -1). The twelve hours let the truce of the other castle run out.
    capture(beside(2, 0));
    server.advanceTime(12 * kHour);
    EXPECT_TRUE(mayAttack(tooFar));
    EXPECT_TRUE(mayAttack(inTruce));
}

TEST_F(WarWorld, UpgradesArePaidAtOnceAndFinishByTheClock) {
    const std::int64_t gold = account().gold;
    EXPECT_TRUE(refused(onCastle("/wall_upgrade", beside(2, 0))));
    EXPECT_EQ(onCastle("/wall_upgrade", home)["upg_ct"], 60);
    // The price covers both upgrades and is gone before either has finished.
    EXPECT_EQ(onCastle("/quarry_upgrade", home)["personal"]["p_gold"].asInt64(), gold - 7'500);
    EXPECT_TRUE(refused(onCastle("/quarry_upgrade", home)));

    server.advanceTime(60);
    const Json entry = war("");
    EXPECT_EQ(entry["castle"][0]["wall_lv"], 1);
    // Both upgrades were ordered at the same moment, and the quarry has 60 seconds to go when the
    // wall is done.
    EXPECT_EQ(entry["castle"][0]["quarry_upg_ct"], 60);
    EXPECT_EQ(entry["conquer"]["c_point"], 30);
    EXPECT_EQ(entry["conquer"]["s_cnt"], 60);
    EXPECT_TRUE(refused(onCastle("/wall_upgrade", home)));
    EXPECT_EQ(account().gold, gold - 7'500);

    server.advanceTime(60);
    const Json collected = war("/get_stone")["conquer"];
    EXPECT_EQ(collected["s_cnt"], 100);
    EXPECT_TRUE(refused(war("/get_stone")));
    // The answer tells how long to wait, and exactly that wait must be enough.
    server.advanceTime(collected["dt_s"].asInt());
    EXPECT_FALSE(refused(war("/get_stone")));
}

TEST_F(WarWorld, ADefenderStandsInOneCastleAndMakesWayForMonsters) {
    const int outpost = beside(2, 0);
    capture(outpost);
    const int hero = account().heroes[0].unit_idx;
    const int pet = account().pets[0].up_index;
    // Takes four places separated by commas, with 0 for an empty one. The same pet goes along to
    // whichever castle is named.
    const auto deploy = [&](int castle, const std::string& heroes, int formation = 2) {
        return onCastle("/deploy", castle,
                        fmt::format("&unit_idx=[{}]&up_idx={}&p_grp={}", heroes, pet, formation));
    };
    const std::string second = fmt::format("0,\"{}\",0,0", hero);
    // Refused in turn are one hero in two places, an id that is not among the player's heroes, and
    // a formation of 3.
    EXPECT_TRUE(refused(deploy(home, fmt::format("{0},{0},0,0", hero))));
    EXPECT_TRUE(refused(deploy(home, "987654,0,0,0")));
    EXPECT_TRUE(refused(deploy(home, second, 3)));
    deploy(home, second);
    // Hero and pet are sent on without being withdrawn first, which must empty their places at
    // home.
    deploy(outpost, second);

    Json entry = war("");
    EXPECT_EQ(entry["deploy"],
              Json::object({{std::to_string(outpost), Json::object({{"2", hero}})}}));
    EXPECT_EQ(entry["castle"][0]["up_idx"], 0);
    EXPECT_EQ(entry["castle"][1]["up_idx"], pet);

    onCastle("/monster_deploy", outpost, "&md_idx=2");
    entry = war("");
    EXPECT_TRUE(entry["deploy"].empty());
    EXPECT_EQ(entry["castle"][1]["md_idx"], 2);
    EXPECT_EQ(entry["castle"][1]["up_idx"], 0);
}

TEST_F(WarWorld, AGarrisonHoldsByItsLevelAndTheVictorGuardsWhatHeTakes) {
    std::vector<int> outposts;
    server.withAccount([&](Context& c) {
        for (const Castle& castle : castlesOfSector(c, kHomeSector)) {
            if (outposts.size() < 30 && castle.ucc_idx != home) {
                outposts.push_back(castle.ucc_idx);
            }
        }
    });
    // So many fall in three days.
    const auto fallen = [&](int md_idx) {
        // Outposts lost in an earlier call are taken back first, so both calls start from the same
        // holding.
        std::ranges::for_each(outposts, [this](int outpost) { capture(outpost); });
        server.withAccount([&](Context& c) {
            for (const int outpost : outposts) {
                Castle& castle = changeCastle(c, outpost);
                castle.wall.level = 0;
                castle.md_idx = md_idx;
            }
        });
        server.advanceTime(3 * kDay);
        // The 1 stands for home, which the answer lists too. With 30 outposts and 12 castles left,
        // 30 + 1 - 12 = 19 have fallen.
        return outposts.size() + 1 - war("")["castle"].size();
    };
    // Two runs of three days must fit into the season, or its end would clear the land and count
    // as losses.
    ASSERT_GT(war("")["remain_time"].asInt64(), 6 * kDay);
    const std::size_t unguarded = fallen(0);
    EXPECT_GT(unguarded, 2 * fallen(3));
    EXPECT_GT(unguarded, outposts.size() / 2) << "large holdings draw more rivals";
    server.withAccount([&](Context& c) {
        for (const int outpost : outposts) {
            const Castle castle = findCastle(c, outpost);
            // Exactly one of the two must hold: the outpost is still the player's, or its new
            // owner has put computer heroes in it.
            EXPECT_NE(castle.user_index == c.account.p_idx, castle.hasComputerHeroes);
        }
    });
}

// The best heroes guard the first of them, and the weakest monsters the others.
struct Outposts {
    std::size_t castles;
    int wall;
    bool isGuarded;
};

TEST_F(WarWorld, WhatIsWellGuardedLastsTheNight) {
    server.withAccount([](Context& c) {
        warOf(c).foundedAt -= kDay;
        std::vector<Castle> land = castlesOfSector(c, kHomeSector);
        std::erase_if(land, &Castle::isMain);
        // The part that is kept until the morning, over 200 nights of eight to twelve hours.
        const auto kept = [&](const Outposts& held) {
            constexpr int kNights = 200;
            std::size_t left = 0;
            for (int night = 0; night < kNights; ++night) {
                for (std::size_t place = 0; place < held.castles; ++place) {
                    // The holding is set up afresh for each night, so the losses of one night do
                    // not carry over to the next.
                    Castle& castle = changeCastle(c, land[place].ucc_idx);
                    handOver(castle, c.account.p_idx);
                    // A truce that outlasted the night would make the castle look well guarded.
                    castle.truceUntil = 0;
                    castle.wall.level = held.wall;
                    castle.md_idx = held.isGuarded && place > 0 ? 1 : 0;
                    for (int slot = 0; held.isGuarded && place == 0 && slot < kPartySize; ++slot) {
                        castle.unit[slot] = c.account.heroes[slot].unit_idx;
                    }
                }
                // Gives the rivals 8, 10 and 12 hours in turn to catch up on, without moving the
                // server's clock.
                c.state<WarHistory>().lastRivalMove = c.now - (8 + 2 * (night % 3)) * kHour;
                playRivals(c);
                left += ownCastles(c).size() - 1;
            }
            // Ten castles over 200 nights make 2000, so a share above 0.9 means that more than
            // 1800 were kept. The main castle was taken off above.
            return static_cast<double>(left) / static_cast<double>(kNights * held.castles);
        };
        EXPECT_LT(kept({1, 0, false}), 0.5);
        EXPECT_GT(kept({1, 1, true}), 0.95);
        EXPECT_LT(kept({10, 0, false}), 0.8);
        EXPECT_GT(kept({10, 0, true}), 0.9);
        EXPECT_GT(kept({10, 1, true}), 0.95);
        EXPECT_GT(kept({29, 1, true}), 0.95);

        const auto& entries = c.state<WarHistory>().entries;
        EXPECT_GT(std::ranges::count(entries, WarEvent::Defended, &WarHistory::Entry::uch_type),
                  80);
    });
}

TEST_F(WarWorld, StartingOverMovesThePlayerAndANewSeasonClearsTheLand) {
    EXPECT_TRUE(refused(war("/join")));
    EXPECT_TRUE(refused(war("/restart")));
    server.advanceTime(war("")["reset_time"].asInt());
    EXPECT_FALSE(refused(war("/restart")));
    EXPECT_EQ(war("")["join_state"], 0);
    EXPECT_TRUE(refused(war("/get_stone")));

    const Json second = war("/join");
    EXPECT_EQ(second["castle"].size(), 1U);
    EXPECT_NE(second["castle"][0]["ucc_idx"], home);

    // The end of the season takes the castles away by itself, without a restart.
    server.advanceTime(second["remain_time"].asInt());
    EXPECT_EQ(war("")["join_state"], 0);
    EXPECT_TRUE(war("")["castle"].empty());
}

}  // namespace
}  // namespace brimhold::standin
