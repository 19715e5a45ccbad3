#include "shell/time/server_clock.h"
#include "tests/formation/formation_test.h"

namespace brimhold::formation {
namespace {

constexpr auto kUpgrade = "/game/position/upgrade";
constexpr auto kReroll = "/game/position/change";
constexpr auto kAdd = "/game/position/add";

class Upgrade : public FormationTest {
protected:
    // Returns a copy, so a snapshot taken before a reroll stays as it was. Index 0 is slot_1 on
    // the screen.
    std::array<SlotBuff, kPartySize> buffs(int formation) {
        return data().formations.getPositionOption(formation).value().position;
    }
};

TEST_F(Upgrade, ALevelCostsGoldAndARefusedOneNothing) {
    const std::int64_t gold = data().player->p_gold;
    open(route::PositionUpgrade{});
    EXPECT_FALSE(driver().showsNode("reroll"));
    EXPECT_FALSE(driver().showsNode("lock"));

    // The refusal is used up by one request, so the same taps succeed the second time. In between,
    // confirm() closes the message.
    server().spoil(kUpgrade, standin::Spoil::Refuse);
    tap({"slot_3/level_up", "confirm"});
    confirm();
    EXPECT_EQ(buffs(1)[2].p_level, 1);

    tap({"slot_3/level_up", "confirm"});
    EXPECT_EQ(buffs(1)[2].p_level, 2);
    EXPECT_EQ(data().player->p_gold, gold - 1000);
    EXPECT_EQ(driver().textOf("slot_3/price"), "3,000");
}

TEST_F(Upgrade, TheFirstRerollOfADayIsFreeAndLockedSlotsStay) {
    const int rubies = data().player->p_ruby;
    const auto before = buffs(2);
    open(route::PositionUpgrade{});
    tap({"tab_2", "slot_2/lock", "slot_4/lock", "reroll"});
    confirm();
    EXPECT_EQ(sent(kReroll).text("lock"), "[0,1,0,1]");
    // The request words this in two forms: "1" for a free reroll and "false" for a paid one.
    EXPECT_EQ(sent(kReroll).text("free"), "1");
    EXPECT_EQ(data().player->p_ruby, rubies);
    EXPECT_FALSE(driver().canTap("reroll"));

    tap({"reroll"});
    confirm();
    EXPECT_EQ(sent(kReroll).text("free"), "false");
    // With two locks it costs 15 rubies; the free reroll before cost none in spite of them.
    EXPECT_EQ(data().player->p_ruby, rubies - 15);
    EXPECT_NE(buffs(2), before);
    EXPECT_EQ(buffs(2)[1], before[1]);
    EXPECT_EQ(buffs(2)[3], before[3]);
}

TEST_F(Upgrade, ANewDayShowsTheFreeRerollAgain) {
    data().formations.setFreeReroll(false);
    // One second past the reset is enough to bring the free reroll back.
    data().formations.setPositionResetTime(game().serverClock.t() - 1);
    open(route::PositionUpgrade{});
    tap({"tab_2"});
    EXPECT_TRUE(driver().showsNode("text_free"));
}

TEST_F(Upgrade, ABoughtFormationOpensAndOutlastsTheLogin) {
    open(route::PositionUpgrade{});
    tap({"tab_3"});
    confirm();
    EXPECT_TRUE(driver().showsNode("reroll"));
    const auto bought = buffs(3);
    EXPECT_GT(bought[0].strength(), 0);

    driver().restartClient();
    login();
    EXPECT_EQ(buffs(3), bought);
}

TEST_F(Upgrade, WhoCannotPayIsOfferedTheShopAndSendsNothing) {
    editPlayer([](Personal& p) { p.p_gold = p.p_ruby = 4; });
    // With a free reroll left, that button would send a request instead of offering the shop.
    data().formations.setFreeReroll(false);
    open(route::PositionUpgrade{});
    tap({"tab_2", "slot_1/level_up", "confirm"});
    EXPECT_TRUE(driver().showsText("not have enough gold"));
    driver().back();
    for (const auto* button : {"reroll", "tab_3"}) {
        tap({button});
        confirm();
        EXPECT_TRUE(driver().showsText("not have enough rubies"));
        driver().back();
    }
    for (const auto* path : {kUpgrade, kReroll, kAdd}) {
        EXPECT_EQ(server().requestCount(path), 0);
    }
}

}  // namespace
}  // namespace brimhold::formation
