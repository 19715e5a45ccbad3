#include <gmock/gmock.h>

#include "core/text/text.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/world_boss.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using standin::BossRace;
using standin::Context;
using standin::Spoil;

constexpr const char* kRuinsWin = "/game/nineDungeon/nineMonsterReward";
constexpr const char* kRuinsFail = "/game/nineDungeon/nineMonster_fail";
constexpr const char* kBossEnd = "/game/raid/worldBossEnd";

class NineTest : public BattleTest {
protected:
    void SetUp() override { login(); }

    void beginSample(const std::string& page) {
        driver().open(page);
        awaitFight();
    }

    double playerGauge() { return battlePage()->getDelay(Side::Player).current; }
    void awaitCast() {
        // Means a cast only if the gauge has been above 180 before, so callers first wait for an
        // offer or a pick.
        driver().waitUntil("a cast", [this] { return playerGauge() < 180; });
    }
};

TEST_F(NineTest, AnOfferPausesTheFightUntilItHasLandedAndATapCastsIt) {
    beginSample("singleRaidBattle");
    driver().waitUntil("an offer", [this] { return playerGauge() > 360; });
    const double gauge = playerGauge();
    driver().wait(250);
    // Exact equality is intended: while the offer is landing the gauge must not move at all. Later
    // it fills again although nobody has tapped.
    EXPECT_EQ(playerGauge(), gauge);
    driver().wait(5000);
    EXPECT_GT(playerGauge(), gauge);

    driver().tap("offer_1");
    awaitCast();
    driver().wait(800);
    EXPECT_FALSE(driver().canTap("offer_1"));
}

TEST_F(NineTest, AutoPlayPicksAgainWhenItsHeroFallsBeforeTheCast) {
    // Set before the page opens, so that the fight begins in auto play.
    data().battle.setAutoPlay(true);
    beginSample("worldBossBattle");
    // Nothing is cast while somebody acts.
    const combat::ActionId action = fight().turns.beginAction(1);
    driver().waitUntil("a pick", [this] { return fight().skillQueue(Side::Player).has_value(); });
    combat::Unit& caster = combat::Unit::of(*fight().skillQueue(Side::Player)->attacker);
    EXPECT_FALSE(caster.isAuto);
    caster.data.s_hp.current = 0;
    caster.updateStat();
    fight().turns.endAction(action);
    // The first caster has no HP left, so this cast has to come from a new pick.
    awaitCast();
    EXPECT_EQ(fight().phase, combat::Phase::Fighting);
}

TEST_F(NineTest, AWonRuinIsStoredAndTheLastEntryAllowsNoRetry) {
    // The battle itself uses up this last entry, which is why the result shows 0.
    server().withAccount([](Context& c) { c.state<standin::RuinsEntries>().left = 1; });
    beginSample("singleRaidBattle");
    const std::int64_t gold = data().player->p_gold;
    const auto countLoot = [this] {
        int count = 0;
        for (const Item& item : data().items.loose()) {
            // Amounts are added up instead of entries, as loot may enlarge a stack that is already
            // there.
            count += item.item_num;
        }
        return count;
    };
    const int loot = countLoot();
    // A reply without a pet must still be stored.
    server().rewrite(kRuinsWin, [](Json& reply) { reply.erase("pet"); });
    fell(Side::Enemy);
    driver().waitNode("result");
    EXPECT_GT(data().player->p_gold, gold);
    EXPECT_GT(countLoot(), loot);
    EXPECT_EQ(driver().textOf("entries"), "Entries left today: 0");

    play("tap retry\nwait text \"no entries left\"\nback");
    EXPECT_EQ(routeAfterTap("leave").page(), "singleRaid");
    EXPECT_TRUE(data().battle.startRecord());
}

TEST_F(NineTest, ALostRuinShowsItsResultWhateverTheServerSaysAndARefusedWinLeadsBack) {
    beginSample("singleRaidBattle");
    // A refused loss report must not hold up the result, whose retry button is tapped next.
    server().spoil(kRuinsFail, Spoil::Refuse);
    fell(Side::Player);
    driver().tap("retry");
    EXPECT_EQ(server().requestCount(kRuinsFail), 1);

    awaitFight();
    const std::int64_t gold = data().player->p_gold;
    // A refused win is different: it shows a message, pays nothing and leads back to the ruins.
    server().spoil(kRuinsWin, Spoil::Refuse);
    fell(Side::Enemy);
    play("tap button_ok\nwait page singleRaid");
    EXPECT_EQ(data().player->p_gold, gold);
}

TEST_F(NineTest, TheCountdownRunsOnlyDuringActionsAndTheDamageIsTheScore) {
    beginSample("worldBossBattle");
    int idleFrames = 0;
    for (int frame = 0; frame < 900; ++frame) {
        const double before = fight().crazyTime;
        const bool wasIdle = fight().checkStop();
        driver().step();
        // An action may begin or end within a step, so a frame counts as idle only if the fight
        // stood still on both sides of it.
        if (wasIdle && fight().checkStop()) {
            ++idleFrames;
            ASSERT_EQ(fight().crazyTime, before);
        }
    }
    // Without an idle frame the check in the loop would not have run at all.
    EXPECT_GT(idleFrames, 0);
    EXPECT_LT(fight().crazyTime, 14000);

    const std::int64_t gold = data().player->p_gold;
    fell(Side::Player);
    driver().waitNode("result");
    std::int64_t score = 0;
    // The score is read from the server, so the client's own sum of damage has to agree with it.
    server().withAccount([&](Context& c) { score = c.state<BossRace>().damage; });
    EXPECT_GT(score, 0);
    EXPECT_TRUE(driver().showsText("Damage " + numberFormat(static_cast<double>(score))));
    EXPECT_GT(data().player->p_gold, gold);
    EXPECT_EQ(routeAfterTap("leave").page(), "worldBoss");
}

TEST_F(NineTest, ABossThatHasLeftMeanwhileGivesTheFinalRankAndLeadsHome) {
    beginSample("worldBossBattle");
    const int mails = data().player->mailCount;
    server().withAccount([](Context& c) {
        c.state<BossRace>().damage = 1'000'000'000;
        // The race closes while the fight is still on, so the report of the loss comes too late
        // for a normal result.
        c.state<BossRace>().closesAt = c.now;
    });
    fell(Side::Player);
    driver().waitText("Your final rank: 1");
    EXPECT_GT(data().player->mailCount, mails);
    play("tap button_ok\nwait page base");
    EXPECT_EQ(server().requestCount(kBossEnd), 1);
}

TEST_F(NineTest, ARecordOfAnotherModeCountsAsMissing) {
    drive::ensureSampleNine(game());
    // The page is opened directly, without a start request that would replace this record.
    data().battle.battleSetting(Json::object({{"monster", Json::list()}}));
    game().navigation.movePage(route::WorldBossBattle{}, fade(200));
    play("wait text \"could not be loaded\"\ntap button_ok\nwait page worldBoss");
}

}  // namespace
}  // namespace brimhold::battle
