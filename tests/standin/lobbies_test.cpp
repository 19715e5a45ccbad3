/*
 * Plays sweeps, stage battles, loot, raids and the world boss race through client requests and
 * checks what the account holds afterwards. The tests bend the stored state with withAccount, post
 * requests, and move the server's clock with advanceTime instead of waiting. Replies and letters
 * then show what the passed time has brought, so the order of posts and time steps matters.
 */
#include "standin/game/battles/monsters.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/world_boss.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST_F(Veteran, OnlyWhatWasWonBeforeCanBeSweptOrReturnedTo) {
    const std::string party = fmt::format("&unitArr=[{},0,0,0]", account().heroes[0].unit_idx);
    const Account before = account();
    EXPECT_TRUE(refused(post("/game/battle/normalBattleSkip", "c=19&s=5" + party)));
    EXPECT_TRUE(refused(post("/game/battle/normalBattleSkip", "c=99&s=1" + party)));
    EXPECT_TRUE(refused(post("/game/battle/heroTowerSkip", "floor=38" + party)));
    EXPECT_TRUE(refused(post("/game/battle/heroTowerSkip", "floor=2" + party)));
    for (const char* floor : {"floor=46", "floor=7", "floor=-4"}) {
        EXPECT_TRUE(refused(post("/game/dungeon/topReset", floor))) << floor;
    }
    EXPECT_EQ(account().ap.points, before.ap.points);
    EXPECT_FALSE(refused(post("/game/battle/normalBattleSkip", "c=19&s=4" + party)));
    EXPECT_EQ(countItems(account(), kSweepTicket), countItems(before, kSweepTicket) - 1);
}

TEST_F(Veteran, DefeatsWeakenTheNextStageUntilItIsWon) {
    const std::string party = fmt::format("unitArr=[{},0,0,0]", account().heroes[0].unit_idx);
    // Of the usual HP, as the stage begins.
    const auto share = [&](int stage) {
        const Json reply =
            post("/game/battle/dungeonSet_new", fmt::format("c=19&s={}&{}", stage, party));
        double usual = 0;
        server.withAccount(
            [&](Context& c) { usual = stageMonsters(c, 19, stage)[0]["s_hp"][1].asDouble(); });
        return reply["monster"][0]["s_hp"][1].asDouble() / usual;
    };
    EXPECT_EQ(share(5), 1);
    const double secondTry = share(5);
    EXPECT_LT(secondTry, 1);
    post("/game/battle/getData_fail");
    // Stage 4 keeps its full HP although stage 5 was lost twice, and beginning it does not wipe
    // out the defeats at stage 5.
    EXPECT_EQ(share(4), 1);
    EXPECT_LT(share(5), secondTry);
    EXPECT_FALSE(refused(post("/game/battle/getData_new", party)));
    EXPECT_EQ(share(6), 1);
}

TEST_F(Veteran, LootThatFindsNoPlaceInTheBagWaitsAsAGift) {
    server.withAccount([](Context& c) {
        c.account.mail.clear();
        // With 0 places a piece of gear has to go to the mail, while a sweep ticket still joins a
        // stack the account holds.
        c.account.p_inventory = 0;
        giveLoot(c, rollItem(c, kSweepTicket));  // joins a stack
        EXPECT_TRUE(c.account.mail.empty());

        giveLoot(c, rollItem(c, ordinaryGear(c.tables, 1).front(), 4));
        ASSERT_EQ(c.account.mail.size(), 1);
    });
    const Letter letter = account().mail.front();
    const std::string open = fmt::format("idx=[{}]&page=1", letter.m_idx);
    EXPECT_TRUE(refused(post("/game/mail/getMail_new", open)));
    server.withAccount([](Context& c) { c.account.p_inventory = 999; });
    EXPECT_FALSE(refused(post("/game/mail/getMail_new", open)));
    // Compared with the copy made before the letter was opened: the piece must arrive as it was,
    // not rolled anew.
    EXPECT_EQ(account().items.back().id, letter.piece.id);
    EXPECT_EQ(account().items.back().options, letter.piece.options);
}

TEST_F(Veteran, ANewDayPaysTheRaceAndRefillsTheRuinsAndTheRaids) {
    server.withAccount([](Context& c) {
        c.state<BossRace>().damage = 1;
        c.state<RuinsEntries>().left = 0;
    });
    const Json firstRaid = post("/game/raid/raidList")["list"][0]["r_uid"];
    server.advanceTime(24 * 3600);

    const Json race = post("/game/raid/world", "w_idx=1");
    EXPECT_EQ(race["my_rank"]["rank"].asInt(), 0);
    EXPECT_GT(race["boss"]["remain_close"].asInt(), 0);
    EXPECT_EQ(std::ranges::count(account().mail, "lobbies.racePrize", &Letter::subject), 2);
    EXPECT_EQ(client.loginData()["personal"]["golem_count"].asInt(), RuinsEntries{}.left);
    EXPECT_GT(post("/game/raid/raidList")["list"][0]["r_uid"].asInt(), firstRaid.asInt());
}

TEST_F(Veteran, TheRaceIsSettledForAClientWhoseClockIsASecondEarly) {
    server.withAccount([](Context& c) { c.state<BossRace>().damage = 5'000'000'000; });
    // The first race ends at rank 1 thanks to the damage set above, the next has none and ends at
    // rank 0. The client reports the end one second early, then the last step passes the real end.
    // The two letters counted below show that this does not pay the race again.
    for (const int rank : {1, 0}) {
        const Json race = post("/game/raid/world", "w_idx=1");
        server.advanceTime(race["boss"]["remain_close"].asInt() - 1);
        EXPECT_EQ(post("/game/raid/setWorldBossEnd", "w_idx=1")["prev_rank"], rank);
        server.advanceTime(1);
    }
    EXPECT_EQ(std::ranges::count(account().mail, "lobbies.racePrize", &Letter::subject), 2);
}

std::string attackOf(const Account& account) {
    return fmt::format("idx=1&unitArr=[{},0,0,0,0,0,0,0,0]", account.heroes[0].unit_idx);
}

TEST_F(Beginner, TheWorldBossPaysByTheHerosLevelAndTheDamage) {
    // Returns the gold and the bounty of one attack. The reply to the start names the gold, which
    // the account must hold once the attack has ended. The rest time then passes so that the next
    // call can attack, and a last letter with another subject counts as no bounty.
    const auto attack = [this](int score) {
        const std::int64_t gold = account().gold;
        const Json reward = post("/game/raid/worldBossRaid_new", attackOf(account()))["reward"];
        post("/game/raid/worldBossEnd", fmt::format("w_idx=1&score={}", score));
        EXPECT_EQ(account().gold, gold + reward["gold"].asInt());
        server.advanceTime(kWorldBossRestSeconds);
        const Letter latest = account().mail.back();
        return std::pair(reward["gold"].asInt(),
                         latest.subject == "lobbies.bossBounty" ? latest.gift.amount : 0);
    };
    EXPECT_EQ(attack(0), std::pair(120, 0));
    const int bounty = attack(500).second;
    EXPECT_GT(bounty, 0);
    // The same score brings twice the bounty the second time, so the single score does not decide
    // alone, yet even the largest one stays below 1000.
    EXPECT_EQ(attack(500).second, 2 * bounty);
    EXPECT_LT(attack(kIntLimit).second, 1000);

    server.withAccount([](Context& c) { c.account.heroes.front().u_lev = 70; });
    EXPECT_EQ(attack(0).first, 2880);
}

TEST_F(Beginner, WhoAnswersTheCallInTheChatHelpsAgainstTheBoss) {
    int hp = 0;
    server.withAccount([&](Context& c) {
        hp = c.state<WokenBosses>().bosses.emplace_back(raidBossOf(c, 1)).b_hp;
    });
    const auto boss = [this] { return post("/game/raid/raidList")["list"][0]; };
    EXPECT_EQ(boss()["r_hp"], hp);
    server.advanceTime(20 * 60);
    EXPECT_LT(boss()["r_hp"].asInt(), hp);
    EXPECT_EQ(boss()["member"].size(), 2U);
    // At 115 minutes in all, at least a quarter of the HP must be left: the helpers do not finish
    // the boss alone.
    server.advanceTime(95 * 60);
    EXPECT_GE(boss()["r_hp"].asInt(), hp / 4);
}

TEST_F(Veteran, AnAttackThatOutlastsTheRaceCostsNothing) {
    const std::string attack = attackOf(account());
    ASSERT_FALSE(refused(post("/game/raid/worldBossRaid_new", attack)));
    server.advanceTime(24 * 3600);
    EXPECT_FALSE(post("/game/raid/worldBossEnd", "w_idx=1&score=5")["open"].asBool());
    EXPECT_EQ(post("/game/mail/", "page=1")["mail"][0]["gift_type"].asInt(), 3);
}

}  // namespace
}  // namespace brimhold::standin
