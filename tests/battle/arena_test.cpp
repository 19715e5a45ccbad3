#include <gmock/gmock.h>

#include "battle/rules/start_record.h"
#include "battle/rules/sudden_death.h"
#include "shell/bridge/local_bridge.h"
#include "shell/time/server_clock.h"
#include "shell/top_bar/top_bar.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr auto kStart = "/game/arena/battle_new";
constexpr auto kEnd = "/game/arena/battleEnd";

TEST(SuddenDeathPhases, EachPhaseWaitsItsOwnTimeAndTheLastRepeats) {
    SuddenDeathPhases phases({{.time = 100, .defence = 25}, {.time = 40, .defence = 50}});
    double stack = 100;
    // The wait must be exceeded: 100 of 100 is full progress but starts nothing, while 101 below
    // does.
    EXPECT_EQ(phases.advance(stack), nullptr);
    EXPECT_EQ(phases.progress(stack), 1);

    // The third round repeats 41 because the last phase, with its wait of 40, comes again. Each
    // advance also sets the stack back to 0.
    for (const auto& [time, defence] : {std::pair{101, 25}, {41, 50}, {41, 50}}) {
        stack = time;
        const auto* phase = phases.advance(stack);
        ASSERT_NE(phase, nullptr);
        EXPECT_EQ(phase->defence, defence);
        EXPECT_EQ(stack, 0);
    }
    // Still 2 after three advances, since a repeated phase keeps its number.
    EXPECT_EQ(phases.number(), 2);
    EXPECT_FALSE(SuddenDeathPhases::canRun({}));
    EXPECT_FALSE(SuddenDeathPhases::canRun({{.time = 100}, {.time = 0}}));
}

TEST(ArenaSlots, AHeroWithoutASlotOfItsOwnTakesAFreeOne) {
    std::vector<Enemy> heroes;
    for (const int s_num : {0, 1, 1, 3, 9}) {
        heroes.push_back({.stats = {.s_num = s_num}});
    }
    // A hero's own slot is s_num - 1, so the first 1 gets slot 0 and the 3 gets slot 2. The 0 and
    // the second 1 then share out the free slots 1 and 3, and nothing is left for the 9.
    EXPECT_THAT(slotsOf(heroes), ElementsAre(1, 0, 3, 2, std::nullopt));
}

class ArenaBattle : public BattleTest {
protected:
    void SetUp() override {
        start({.editSettings = [](Settings& settings) { settings.bridge = "local"; }});
        login();
    }

    auto scoresReported() {
        // The cast to a reference throws if the bridge is not the local one that SetUp chose.
        return std::ranges::count(dynamic_cast<LocalBridge&>(game().bridge).calls(),
                                  "pgsArenaPoint");
    }

    // Starts a battle in which that side is left with a single point of HP each.
    void fightUntilTheFallOf(Side side) {
        play("open arenaBattle\nwait node auto");
        for (combat::Unit* unit : fight().units()) {
            // One point against a billion settles who falls. The maximum follows, so that units
            // count as unhurt.
            unit->data.s_hp.current = unit->side == side ? 1 : 1e9;
            unit->data.s_hp.maximum = unit->data.s_hp.current;
        }
        play("tap x10");
    }
};

TEST_F(ArenaBattle, AWinIsReportedAndStoredAndLeavingDropsTheRecord) {
    // Gold and BP are noted before the fight, because the start takes a BP and the win adds gold.
    const std::int64_t gold = game().data.player->p_gold;
    const int bp = getBp(game());
    fightUntilTheFallOf(Side::Enemy);
    EXPECT_EQ(getBp(game()), bp - 1);
    play("back\nwait node battle_l_winbg");
    EXPECT_THAT(server().lastRequest(kEnd), HasSubstr("win=1"));
    EXPECT_GT(game().data.player->p_gold, gold);
    EXPECT_EQ(scoresReported(), 1);

    play("tap heroes\nwait node worn_1");
    EXPECT_FALSE(game().topBar.isShown());
    play("back\nwait page arenaBattle\nback\ntap add_friend\ntap button_ok");
    driver().settle();
    EXPECT_TRUE(game().topBar.isShown());
    EXPECT_THAT(server().lastRequest("/game/friend/requestFriend"), HasSubstr("fr_p_idx=90"));

    play("back\ntap leave\nwait page arena");
    EXPECT_FALSE(game().data.battle.startRecord());
}

TEST_F(ArenaBattle, AfterALossTheRematchNeedsBpAndARunningSeason) {
    server().withAccount([](standin::Context& c) {
        // The start uses up the single point, and the next one is 9000 away, so the rematch finds
        // none.
        c.account.bp.points = 1;
        c.account.bp.nextAt = c.now + 9000;
    });
    fightUntilTheFallOf(Side::Player);
    play("wait node battle_l_losebg\ntap rematch\nwait text \"enough BP\"\nback");
    EXPECT_THAT(server().lastRequest(kEnd), HasSubstr("win=0"));

    // New BP lets the rematch pass the first check, and the clock set 3600 ahead then ends the
    // season.
    game().data.player.personalSet(Json::object({{"p_bp_point", 3}}));
    game().serverClock.set(game().serverClock.t() + 3600);
    play("tap rematch\nwait text \"The season is over.\"\nback\nwait page arena");
    // Neither attempt at a rematch reached the server, which saw the first start alone.
    EXPECT_EQ(server().requestCount(kStart), 1);
}

TEST_F(ArenaBattle, ARefusedEndOrABrokenRecordLeadsToTheLobby) {
    server().spoil(kEnd, standin::Spoil::Refuse);
    fightUntilTheFallOf(Side::Enemy);
    play("wait node button_ok\ntap button_ok\nwait page arena");
    // The record outlives a refused end, whereas leaving after an accepted one drops it.
    EXPECT_TRUE(game().data.battle.startRecord());

    for (const char* key : {"monster", "player"}) {
        // A bare number replaces the data under that key, which the client must report instead of
        // opening the battle.
        server().rewrite(kStart, [key](Json& reply) { reply.set(key, 7); });
        play("tap battle\nwait text \"could not be loaded\"\ntap button_ok\nwait page arena");
    }
}

TEST_F(ArenaBattle, SuddenDeathComesToTheVeteransBattleCutsBothSidesAndSaysSo) {
    play("open arenaBattle\nwait node auto");
    play("wait node explanation");
    // Goes over the units of both sides, and 25 is also the percentage that the explanation shows.
    for (const combat::Unit* unit : fight().units()) {
        EXPECT_EQ(unit->nerf.defence, 25);
    }
    EXPECT_TRUE(driver().showsText("25%"));
    play("wait no node explanation");
}

TEST_F(ArenaBattle, TheDuelKeepsTheScoreFromThePlatformAndLetsTheBackKeyThrough) {
    play("open arena\nopen ctfDuelBattle\nwait node auto");
    fell(Side::Enemy);
    play("wait node battle_l_winbg\ntap add_friend\nwait text \"] was a worthy rival\"\nback");
    // The arena win above makes one such call, and the duel must make none.
    EXPECT_EQ(scoresReported(), 0);
    play("back\nwait page arena");
}

}  // namespace
}  // namespace brimhold::battle
