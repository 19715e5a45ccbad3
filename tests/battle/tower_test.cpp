#include "shell/routes/formation.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using Floor = route::MovepageScene::Tower;

constexpr const char* kWin = "/game/dungeon/topEnd_new";
constexpr const char* kFail = "/game/dungeon/topEnd_fail";

using TowerTest = BattleTest;

TEST_F(TowerTest, AFloorOfTwoRoundsIsReportedOnceAndLeadsOnWithoutAPet) {
    login();
    drive::ensureSampleParty(game());
    Party party = data().formations.party();
    party.pet = 0;
    data().formations.setParty(party);
    // Moves the last monster into round 2, so felling the enemies once does not yet win.
    server().rewrite("/game/dungeon/topBattle_new", [](Json& reply) {
        reply.edit("monster").editItems().back().set("c_round", "2");
    });
    begin({Floor{38, 60, 6}});

    fell(Side::Enemy);
    driver().waitUntil("the second round", [this] { return !fight().getGstop(); });
    // The 9 comes back as the next floor's towerAp below, which shows that the server's price is
    // used.
    plainWin(kWin, [](Json& reply) { reply.edit("setting").set("next_use_ap", "9"); });
    fell(Side::Enemy);
    driver().waitNode("result");
    EXPECT_EQ(server().requestCount(kWin), 1);
    EXPECT_EQ(server().requestCount(kFail), 0);

    const auto next = std::get<Floor>(routeAfterTap("next").as<route::MovepageScene>().target);
    EXPECT_EQ(next.towerFloor, 39);
    EXPECT_EQ(next.towerAp, 9);
    driver().waitText("Floor 39");
}

TEST_F(TowerTest, WhatTheRepliesLeaveOutKeepsNobodyFromTheNextFloor) {
    login();
    server().rewrite("/game/dungeon/topBattle_new", [](Json& reply) {
        // The new object copies the monsters out before the assignment replaces the reply, leaving
        // nothing else in it.
        reply = Json::object({{"monster", Json(reply["monster"])}});
    });
    begin({Floor{38, 60, 6}});
    server().rewrite(kWin, [](Json& reply) {
        reply = Json::object({{"unit", Json(reply["unit"])}});
    });
    fell(Side::Enemy);
    driver().waitNode("result");
    const auto next = std::get<Floor>(routeAfterTap("next").as<route::MovepageScene>().target);
    // With no price in the reply, the one from the specs stands in. The check against 0 keeps two
    // empty values from passing as equal.
    EXPECT_EQ(next.towerAp, data().specs.floorAp(39));
    EXPECT_GT(next.towerAp, 0);
}

TEST_F(TowerTest, BackOnTheWayToTheNextFloorLeadsToTheLobby) {
    login();
    drive::ensureSampleParty(game());
    driver().open("heroTower");
    game().navigation.openOverlay(route::BattlePositionCommon{route::TowerEntry{38, 6, 60}},
                                  slideUp(200));
    driver().tap("start");
    awaitFight();
    // Fells the enemies whenever the fight is running, so the number of rounds does not matter.
    driver().waitUntil("the result", [this] {
        if (!fight().getGstop()) {
            fell(Side::Enemy);
        }
        return driver().showsNode("result");
    });
    play("tap next\nwait node loading_panel\nwait 300\nback\nwait 1000");
    EXPECT_EQ(driver().page(), "heroTower");
}

TEST_F(TowerTest, ALossShowsItsPopupWhateverTheServerSaysAndTheTopHasNoNextFloor) {
    login();
    // Here the first two numbers are equal, which makes 38 the top floor.
    begin({Floor{38, 38, 6}});
    server().spoil(kFail, standin::Spoil::Refuse);
    // Both sides at once: that is a loss.
    fight().phase = combat::Phase::Regrouping;
    fell(Side::Enemy);
    fell(Side::Player);
    // Judged by hand only after both sides are down, so neither fall is settled alone.
    battlePage()->checkBattle();
    driver().tap("retry");
    EXPECT_EQ(server().requestCount(kFail), 1);

    awaitFight();
    // The second loss is answered with an error in the reply instead of a refusal, and the retry
    // must still be offered.
    server().rewrite(kFail, [](Json& reply) { reply.set("_error_", 99); });
    fell(Side::Player);
    driver().tap("retry");

    awaitFight();
    fell(Side::Enemy);
    driver().waitNode("result");
    EXPECT_FALSE(driver().showsNode("next"));
    EXPECT_EQ(routeAfterTap("leave").page(), "heroTower");
    EXPECT_FALSE(data().battle.startRecord());
}

}  // namespace
}  // namespace brimhold::battle
