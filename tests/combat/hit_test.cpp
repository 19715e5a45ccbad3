/*
 * Checks what one hit does, from the raw amount down to the change in the target's pool. Most
 * tests set fields on the attacker and the target, send a single hit through strike() and compare
 * the outcome and the state left on both fighters. That state carries over between strikes within
 * one test, so the order of the lines matters, while a new test starts with a new fixture. Later
 * tests turn to applyLoss, which books a loss on a pool, and to the amounts that skills deal,
 * drain and burn. The last test needs no fighters and checks the keys of the voices.
 */
#include "combat/rules/hit.h"

#include <gtest/gtest.h>

#include "combat/rules/formulas.h"
#include "combat/rules/voices.h"
#include "shell/sound/sound_files.h"
#include "tests/combat/fighters.h"

namespace brimhold::combat {
namespace {

class HitTest : public testing::Test, public Roster {
protected:
    // A positive amount is damage and a negative one a heal. Without a skill the hit counts as a
    // basic attack.
    HitOutcome strike(double amount = 100, const SkillSpec* skill = nullptr) {
        return resolveHit(t, {a, amount, skill}, battleType, random);
    }

    Fighter& a = add(Side::Player);
    Fighter& t = add(Side::Enemy);
    BattleType battleType = BattleType::Stage;
    SkillSpec blast = damageSkill();
    SkillSpec heal = skillOfKind(category::kHeal);
};

// The rows fit amount * 300 / (300 + defence), rounded up: 101 against 300 gives 50.5 and so 51.
// The nerf is a percentage off the defence, so 600 with a nerf of 50 also counts as 300. For -900
// the divisor would be negative; the expected 300 is what a divisor held at 1 gives.
TEST_F(HitTest, DefenceScalesDamageAndRoundsUp) {
    const struct {
        double amount, defence, nerf, loss;
    } cases[] = {{100.2, 0, 0, 101},   {101, 300, 0, 51},   {100, 600, 50, 50},
                 {100, 900, 100, 100}, {100, -150, 0, 200}, {1, -900, 0, 300}};
    for (const auto& c : cases) {
        t.now.def = c.defence;
        t.nerf.defence = c.nerf;
        EXPECT_EQ(strike(c.amount).loss, c.loss) << c.amount << " against " << c.defence;
    }
}

// Walks all 16 pairs of four jobs: pair 2 sets the values 1 and 3. The winning codes form a ring,
// 1 over 3, 3 over 2 and 2 over 1, and the fourth job stands outside it.
TEST_F(HitTest, ThreeJobPairsHaveTheAdvantage) {
    for (int pair = 0; pair < 16; ++pair) {
        a.data.s_job = static_cast<Job>(pair / 4 + 1);
        t.data.s_job = static_cast<Job>(pair % 4 + 1);
        const int code = codeOf(a.data.s_job) * 10 + codeOf(t.data.s_job);
        const bool advantage = code == 13 || code == 21 || code == 32;
        EXPECT_EQ(strike().loss, advantage ? 130 : 100) << code;
        EXPECT_EQ(strike(-100, &heal).boosted, advantage) << code;
    }
}

TEST_F(HitTest, EveryStageRoundsInItsTurn) {
    a.data.s_job = Job::Magician;
    t.data.s_job = Job::Warrior;
    a.counter = 75;  // 333 becomes 249,
    a.combo = true;  // then 373.5, and with the advantage 485.55.
    t.now.def = 155;
    // The chance counts in tenths, so 10 makes the defence break certain. It leaves 70 % of 155,
    // rounded down to 108: 485.55 * 300 / 408 is 357.02, rounded up to 358.
    a.data.dis_dmg = 10;                              // Against 108 that makes 358,
    t.addEffect(lasting({StatCode::DamageCut}, 20));  // and cut by 35 % 232.
    t.addEffect(lasting({StatCode::DamageCut}, 15));
    a.data.hp_suction = 10;
    // A chance above 100 makes the critical hit certain.
    a.now.criPer = 101;
    a.now.fatal = 562.5;  // The bonus of 130.5 is rounded in the target's favour.

    const HitOutcome outcome = strike(333);
    EXPECT_EQ(outcome.loss, 232 + 130);
    // The steal is 10 % of the 232 before the critical bonus, 23.2 rounded up. Taken from the full
    // 362 it would be 37.
    EXPECT_EQ(outcome.lifeSteal, 24);
    EXPECT_TRUE(outcome.boosted && outcome.critical && outcome.defenceBreak);
    EXPECT_EQ(outcome.shakeFactor, 4);
    // A basic attack that lands uses up both the combo and the counter.
    EXPECT_FALSE(a.combo || a.counter);
}

TEST_F(HitTest, SkillsIgnoreWhatBelongsToBasicAttacks) {
    a.counter = 10;
    a.combo = true;
    a.data.dis_dmg = a.data.r_acp = a.data.s_faint = a.data.hp_suction = 100;
    t.now.def = 300;
    t.data.s_acp.gauge = 90;

    const HitOutcome outcome = strike(100, &blast);
    // Only the defence counts here. Had dis_dmg broken it to 210, the loss would be 59.
    EXPECT_EQ(outcome.loss, 50);
    EXPECT_EQ(outcome.lifeSteal, 0);
    EXPECT_EQ(t.data.s_acp.gauge, 90);
    EXPECT_TRUE(t.ab.empty() && a.combo && a.counter);

    // With this image s_stat_per is the share of the defence that the skill ignores: 150 * 300 /
    // (300 + 150) makes 100.
    blast.s_skill_img = "58";
    blast.s_stat_per = 50;
    EXPECT_EQ(strike(150, &blast).loss, 100);
}

TEST_F(HitTest, ChancesComeAtTheirRates) {
    // The rating adds up to 60 points, half of them at 1000, and the flat percentage goes on top:
    // 5 + 60 makes 65.
    EXPECT_EQ(criticalChance(0, 5), 5);
    EXPECT_EQ(criticalChance(1000, 0), 30);
    EXPECT_EQ(criticalChance(1e9, 5), 65);

    a.now.cri = 1000;
    a.data.dis_dmg = 2;  // This one counts in tenths.
    a.data.r_acp = 15;
    t.data.s_counter = 40;
    EXPECT_NEAR(percentOf([&] { return strike().critical; }), 29.9, 1);
    EXPECT_NEAR(percentOf([&] { return strike().defenceBreak; }), 20, 1);
    EXPECT_NEAR(percentOf([&] { return strike().gaugeBreak; }), 15, 1);
    // The counter is cleared before each strike, or one left by an earlier strike would be counted
    // again.
    EXPECT_NEAR(percentOf([&] { return t.counter.reset(), strike(), t.counter == 50; }), 40, 1);
}

TEST_F(HitTest, OnlyTheDodgeOfBasicAttacksHasALimit) {
    t.now.dodge = 1100;
    a.data.s_hit = 100;
    // The same dodge that avoids each skill in the sample stops at 80 % against basic attacks.
    EXPECT_NEAR(percentOf([&] { return dodgesAttack(t, a, random); }), 80, 1);
    EXPECT_EQ(percentOf([&] { return dodgesSkill(t, a, blast, random); }), 100);
    EXPECT_FALSE(dodgesSkill(t, a, heal, random));
    t.now.headBing = true;
    EXPECT_FALSE(dodgesAttack(t, a, random) || dodgesSkill(t, a, blast, random));
}

TEST_F(HitTest, AStunCancelsTheCounterButBossesOfNineHeroBattlesResistIt) {
    a.data.s_faint = 100;
    t.data.s_counter = 100;
    battleType = BattleType::Ruins;
    EXPECT_TRUE(strike().stunResisted);
    EXPECT_TRUE(t.ab.empty() && t.counter);

    battleType = BattleType::Stage;
    // The target still holds the counter from the strike in the ruins, so the last check also
    // shows that a stun removes one that was already there.
    EXPECT_NE(strike().stun, EffectId::None);
    EXPECT_TRUE(t.now.headBing && t.carriesImage(skill_image::kFaint));
    EXPECT_FALSE(t.counter);
}

TEST_F(HitTest, ABlockedHitIsStillReflectedAndCounteredAndKeepsTheCombo) {
    a.combo = true;
    a.data.hp_suction = 50;
    a.now.def = 100;
    t.addEffect(lasting({StatCode::Block}, 100));
    t.addEffect(lasting({StatCode::Reflect, StatCode::Counter}, 30));
    t.addEffect(lasting({StatCode::Reflect, StatCode::Counter}, 45));

    const HitOutcome outcome = strike();
    EXPECT_TRUE(outcome.blocked && a.combo);
    // Each effect sends back its own share, measured against the attacker's defence of 100: 30 *
    // 300 / 400 is 22.5 and 45 * 300 / 400 is 33.75, both rounded up. The combo adds nothing to
    // them.
    EXPECT_EQ(outcome.reflected, 23 + 34);
    EXPECT_EQ(outcome.lifeSteal, 0);
    EXPECT_EQ(t.counter, 75);
}

TEST_F(HitTest, ACounterattackCannotBeCountered) {
    // A set counter makes this strike a counterattack at 50 %. Neither the target's own chance nor
    // its effect may then answer it.
    a.counter = 50;
    t.data.s_counter = 100;
    t.addEffect(lasting({StatCode::Counter}, 80));
    EXPECT_EQ(strike().loss, 50);
    EXPECT_FALSE(t.counter);
}

TEST_F(HitTest, HealsPassEveryGuardAndCanBeCritical) {
    t.now.def = 300;
    t.addEffect(lasting({StatCode::Block, StatCode::Reflect, StatCode::DamageCut}, 100));
    a.now.criPer = 101;
    a.now.fatal = 1500;
    const HitOutcome outcome = strike(-100, &heal);
    // The bonus is 150 % of the heal, and neither the defence nor the full cut takes anything from
    // it.
    EXPECT_EQ(outcome.loss, -250);
    EXPECT_FALSE(outcome.blocked || outcome.reflected);

    const SkillSpec mana = skillOfKind(category::kManaGain);
    EXPECT_EQ(strike(-100, &mana).vital, Vital::Mp);
}

TEST_F(HitTest, CutsAboveTheWholeDoNotHeal) {
    // Cuts add up, here to 150 %. The loss that is booked still ends at 1 instead of turning into
    // a heal.
    t.addEffect(lasting({StatCode::DamageCut}, 80));
    t.addEffect(lasting({StatCode::DamageCut}, 70));
    EXPECT_EQ(applyLoss(t, Vital::Hp, strike().loss), 1);
}

TEST_F(HitTest, HealsAreReversedBlockedOrCut) {
    const struct {
        double loss;
        bool reverse, block;
        double nerf;
        // Empty means that the heal was refused altogether, which differs from a heal that was cut
        // down to 0.
        std::optional<double> counted;
    } cases[] = {{0, false, false, 0, 1},     {-5, true, false, 50, 3},
                 {-5, true, true, 0, 3},      {-5, false, true, 0, std::nullopt},
                 {-15, false, false, 50, -7}, {-15, false, false, 120, 0},
                 {30, true, true, 50, 30}};
    // A reversed heal hurts for half its size, 2.5 rounded up to 3, whatever the block or the nerf
    // says. An ordinary heal of 15 with a nerf of 50 gives 7, rounded down, and a nerf above 100
    // stops at 0. Damage passes through unchanged, but a loss of 0 counts as 1.
    for (const auto& c : cases) {
        t.data.s_hp.current = 500;
        t.now.reverseHeal = c.reverse;
        t.now.removeHeal = c.block;
        t.nerf.heal = c.nerf;
        EXPECT_EQ(applyLoss(t, Vital::Hp, c.loss), c.counted) << c.loss;
        EXPECT_EQ(t.data.s_hp.current, 500 - c.counted.value_or(0));
    }
}

TEST_F(HitTest, SkillAmountsChainDrainAndBurn) {
    blast.s_dmg = 155.5;
    blast.s_fixed_dmg = 5;
    blast.s_stat_idx = {18};
    EXPECT_EQ(skillHitAmount(blast, a, 1, random), 160);
    // With code 18 alone the third target takes a quarter of the first one's amount. A second code
    // beside it switches the fall-off off.
    EXPECT_EQ(skillHitAmount(blast, a, 3, random), 40);
    blast.s_stat_idx = {18, 5};
    EXPECT_EQ(skillHitAmount(blast, a, 3, random), 160);

    blast.s_stat_per = 33.5;
    t.now.def = 300;
    // Half of the 160 gets past the defence, and 33.5 % of those 80 is 26.8, rounded up.
    EXPECT_EQ(drainedHp(blast, a, t, random), 27);
    // Empty says that the skill burns no mana at all; the 0 below says that it does, but not from
    // a BigBoss.
    EXPECT_FALSE(burntMana(blast, t));
    blast.s_skill_img = "54";
    EXPECT_EQ(burntMana(blast, t), 33);
    EXPECT_EQ(burntMana(blast, add(Side::Enemy, StatType::BigBoss)), 0);
}

TEST(Voices, EveryKeyNamesASound) {
    // One number runs through all the combinations: 29 is sex 5, job 4 and take 1, and 30 starts
    // again with take 2.
    for (int code = 0; code < 6 * 5 * kVoiceTakes; ++code) {
        const auto sex = static_cast<Sex>(code % 6);
        const auto job = static_cast<Job>(code / 6 % 5);
        const int take = code / 30 + 1;
        for (const std::string& key :
             {voiceOf(sex, job, Cry::Hurt, take), voiceOf(sex, job, Cry::Cast, take),
              voiceOf(sex, job, Cry::Death, take), impactSound(AttackType{code % 8}, code == 0)}) {
            // An empty key stands for silence and is allowed; a key with a name must lead to a
            // file.
            EXPECT_TRUE(key.empty() || effectFile(key)) << key;
        }
        EXPECT_TRUE(isCry(voiceOf(sex, job, Cry::Hurt, take)));
        EXPECT_FALSE(isCry(voiceOf(sex, job, Cry::Death, take)));
    }
    EXPECT_EQ(voiceOf(Sex::Female, Job::Cleric, Cry::Hurt, 2), "Female_thief_damage2");
    EXPECT_EQ(voiceOf(Sex::None, Job::None, Cry::Hurt, 2), "wb_roar");
    EXPECT_EQ(voiceOf(Sex::None, Job::None, Cry::Death, 2), "");
}

}  // namespace
}  // namespace brimhold::combat
