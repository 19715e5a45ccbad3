#include "standin/server.h"
#include "tests/battle/battle_test.h"

namespace brimhold::heroes {
namespace {

class HeroInBattle : public battle::BattleTest {
protected:
    // Wins the first stage, and gives the numbers that the only hero went into it with.
    CombatStats winAStage() {
        constexpr auto kWin = "/game/battle/getData_new";
        const int wins = server().requestCount(kWin);
        plainWin(kWin);
        begin({route::MovepageScene::Stage{1, 1}});
        CombatStats numbers = fight().living(Side::Player).at(0)->data;
        driver().waitUntil("the result", [this] {
            if (!fight().getGstop()) {
                fell(Side::Enemy);
            }
            return driver().showsNode("result");
        });
        EXPECT_EQ(server().requestCount(kWin), wins + 1);
        return numbers;
    }
};

// A win is reported only while the stored heroes pass their integrity check.
TEST_F(HeroInBattle, ATrainedAndEvolvedHeroFightsWithItsNewNumbersAndMayWin) {
    server().withAccount([](standin::Context& c) {
        c.account.heroes.resize(1);
        c.account.heroes.front().u_buildup_lv = 0;
    });
    login();
    const CombatStats before = winAStage();
    play(R"(open heroTempleSetting2
            open heroEvolution
            tap evolve
            wait node text_evolve_success
            wait no node evolution_show
            open skillUpgrade
            tap skill1/raise
            wait node text_level_up)");

    const CombatStats after = winAStage();
    ASSERT_EQ(after.u_lev, before.u_lev);
    EXPECT_GT(after.s_hp.maximum, before.s_hp.maximum);
    EXPECT_GT(after.s_att_max, before.s_att_max);
    EXPECT_EQ(after.skillU.at(0)->s_skill_lv, before.skillU.at(0)->s_skill_lv + 1);
}

}  // namespace
}  // namespace brimhold::heroes
