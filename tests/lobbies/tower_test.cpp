/*
 * Follows the tower page through its resets, its timer and its failures. Tests change either the
 * server's climb or the reply of myTop before they open the page, as the page takes its floor and
 * reset state from there. Resets are checked by the floor shown, the rubies spent and the number
 * of requests.
 */
#include "standin/game/battles/tower.h"

#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

constexpr auto kReset = "/game/dungeon/topReset";

using TowerTest = LobbyTest;

TEST_F(TowerTest, AResetIsFreeOnceAndThenCostsRubies) {
    const auto rubies = player().p_ruby;
    play("open heroTower\ntap free_reset\ntap floor_31\ntap button_ok\nwait node floor_view");
    EXPECT_EQ(driver().textOf("present_floor"), "31 F");
    EXPECT_EQ(player().p_ruby, rubies);

    server().spoil(kReset, standin::Spoil::Refuse);
    // The first OK confirms the reset, the second closes the error. The floor must remain 31.
    play("tap ruby_reset\ntap floor_36\ntap button_ok\nwait 500\ntap button_ok\nback");
    EXPECT_EQ(driver().textOf("present_floor"), "31 F");

    // Without use_ap in the reply the page must still find a price for floor 36, here 6 AP.
    server().rewrite(kReset, [](Json& reply) { reply.erase("use_ap"); });
    play("tap ruby_reset\ntap floor_36\ntap button_ok\nwait node floor_view");
    EXPECT_EQ(player().p_ruby, rubies - 20);
    EXPECT_EQ(driver().textOf("floor_ap"), "6");

    changePlayer([](Personal& p) { p.p_ruby = 19; });
    play("tap ruby_reset\ntap floor_36\ntap button_ok");
    declineShop("enough rubies");
    // The free reset, the refused one and the paid one. With 19 rubies, one below the price of 20,
    // no fourth request goes out.
    EXPECT_EQ(server().requestCount(kReset), 3);
}

TEST_F(TowerTest, WhoHasNeverBeenThereBeginsAtTheFoot) {
    // Stage 0 stands for no climb yet and must be shown as floor 1.
    server().rewrite("/game/dungeon/myTop", [](Json& reply) { reply.set("stage", 0); });
    play("open heroTower\nwait node floor_view");
    EXPECT_EQ(driver().textOf("present_floor"), "1 F");
}

TEST_F(TowerTest, TheResetBecomesFreeWhileThePlayerWaits) {
    // The script sees the ruby button first and the free one after it, without reopening the page.
    server().rewrite("/game/dungeon/myTop", [](Json& reply) { reply.set("reset", 5); });
    play("open heroTower\nwait node ruby_reset\nwait node free_reset");
    EXPECT_FALSE(driver().showsNode("ruby_reset"));
}

TEST_F(TowerTest, AtTheTopOnlyAResetLeadsOn) {
    server().withAccount([](standin::Context& c) { c.state<standin::TowerClimb>() = {61, 60}; });
    play("open heroTower\nwait text \"conquered every floor\"");
    EXPECT_FALSE(driver().showsNode("present_floor"));
}

TEST_F(TowerTest, TheBossFloorsSignGlowsOnAfterAnOverlay) {
    server().withAccount([](standin::Context& c) { c.state<standin::TowerClimb>() = {45, 44}; });
    play("open heroTower\nwait 1000\ntap top_settings\nwait page gameSetting\nback");
    const float before = driver().find("text_boss_top")->alpha;
    // Two readings half a second apart differ only if the sign is still being animated after the
    // settings page has closed.
    driver().wait(500);
    EXPECT_NE(driver().find("text_boss_top")->alpha, before);
}

TEST_F(TowerTest, AnEntryThatFailsLeadsHome) {
    server().spoil("/game/dungeon/myTop", standin::Spoil::Refuse);
    play("open heroTower\ntap button_ok\nwait page base");
    // This time the reply arrives but lacks a field, and it must end the same way as a refusal.
    server().rewrite("/game/dungeon/myTop", [](Json& reply) { reply.erase("fanal_stage"); });
    play("open heroTower\ntap button_ok\nwait page base");
}

}  // namespace
}  // namespace brimhold::lobbies
