/*
 * Tests the sweep, which settles a stage or a tower floor from the formation page without playing
 * the battle. The fixture logs in and sets a party, then each test opens a formation page, sweeps
 * and follows the result back to the page below. Counting the requests tells a sweep stopped by
 * the client from one that the server turned down.
 */
#include "shell/routes/formation.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/tower.h"
#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

constexpr auto kStageSweep = "/game/battle/normalBattleSkip";

class SweepTest : public LobbyTest {
protected:
    void SetUp() override {
        // The login comes first, because the party is picked from the heroes and pets that it
        // loads. Both lists must have at least one entry.
        LobbyTest::SetUp();
        Party party = game().data.formations.party();
        party.heroes[0] = game().data.heroes.all().front().unit_idx;
        party.pet = game().data.pets.all().front().up_index;
        game().data.formations.setParty(party);
    }

    void openStage() { play("open dungeon\ntap stage_10\nwait page battlePositionCommon"); }

    // Must be called before the sweep is tapped, as it adds the boss to the reply of that request.
    void wakeBossWithNextSweep() {
        Json boss;
        server().withAccount(
            [&](standin::Context& c) { boss = wire(c, standin::raidBossOf(c, 1)); });
        server().rewrite(kStageSweep, [boss](Json& reply) { reply.set("raidBoss", boss); });
    }
};

TEST_F(SweepTest, TheLastTicketIsSpentAndTheGainsAreThoseOfTheServer) {
    changeAccount([](standin::Context& c) {
        // Takes all tickets but one, so the sweep below brings the count to zero.
        takeItems(c, standin::kSweepTicket, countItems(c.account, standin::kSweepTicket) - 1);
    });
    const auto gold = player().p_gold;
    openStage();
    play("tap sweep\nwait node drop_3\ntap sweep_result/ok");
    EXPECT_EQ(driver().textOf("tickets"), "0");
    EXPECT_GT(player().p_gold, gold);
    // Gold, items and each hero's experience must agree with the server's account after the sweep.
    server().withAccount([this](standin::Context& c) {
        EXPECT_EQ(player().p_gold, c.account.gold);
        EXPECT_EQ(game().data.items.all().size(), c.account.items.size());
        for (const Hero& hero : game().data.heroes.all()) {
            EXPECT_EQ(hero.u_exp, c.hero(hero.unit_idx).u_exp);
        }
    });

    driver().tap("sweep");
    declineShop("no sweep tickets");
    // Still one request: the second sweep ended at the shop question.
    EXPECT_EQ(server().requestCount(kStageSweep), 1);
}

TEST_F(SweepTest, WhatStandsInTheWayCostsNothing) {
    changePlayer([](Personal& p) { p.p_inventory = 1; });
    openStage();
    const std::string tickets = driver().textOf("tickets");
    server().spoil(kStageSweep, standin::Spoil::Refuse);
    // The first OK answers the full bag and lets the sweep go on to the server, the second closes
    // the server's refusal.
    play("tap sweep\nwait text \"bag is full\"\ntap button_ok\nwait 500\ntap button_ok\nwait 500");
    EXPECT_FALSE(driver().showsNode("sweep_result"));
    EXPECT_EQ(driver().textOf("tickets"), tickets);

    changeAccount([](standin::Context& c) { c.account.ap.points = 1; });
    openStage();
    driver().tap("sweep");
    declineShop("enough points");

    game().data.formations.setParty({});
    openStage();
    play("tap sweep\nwait text \"at least one hero\"");
    // The one request is the refused sweep. Missing points and an empty party were noticed before
    // anything was sent.
    EXPECT_EQ(server().requestCount(kStageSweep), 1);
}

TEST_F(SweepTest, ABossThatWakesAppearsOnTheChapterPage) {
    openStage();
    wakeBossWithNextSweep();
    play("tap sweep\nwait node sweep_result\nback\nwait node boss_cut_in\nwait node boss_popup");
    EXPECT_EQ(driver().page(), "dungeon");
}

TEST_F(SweepTest, WithoutAChapterPageBelowTheBossWaitsInTheList) {
    // The formation page is opened straight from the base, with no chapter page to return to. The
    // default entry is sent as c=1 and s=0.
    goTo(route::BattlePositionCommon{route::StageEntry{}});
    wakeBossWithNextSweep();
    play("tap sweep\ntap sweep_result/ok\nwait page base");
    EXPECT_TRUE(server().lastRequest(kStageSweep).starts_with("c=1&s=0&unitArr="));
    EXPECT_FALSE(driver().showsNode("boss_cut_in"));
}

TEST_F(SweepTest, TheTowerShowsTheNextFloorAtItsOwnPrice) {
    // Floor 9 costs 3 AP and floor 10 costs 4, so a price left over from the old floor would show.
    server().withAccount([](standin::Context& c) { c.state<standin::TowerClimb>().floor = 9; });
    play("open heroTower\nwait node present_floor");
    EXPECT_EQ(driver().textOf("floor_ap"), "3");
    play("tap present_floor\ntap sweep\ntap sweep_result/ok\nwait page heroTower");
    EXPECT_EQ(driver().textOf("present_floor"), "10 F");
    EXPECT_EQ(driver().textOf("floor_ap"), "4");
}

}  // namespace
}  // namespace brimhold::lobbies
