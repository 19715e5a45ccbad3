/*
 * Drives giveStat, which moves a fighter through one step of battle time, and pins down the step
 * in which a gauge, an effect, regeneration or a skill choice changes. One unit keeps its state
 * from step to step, so the order of calls in a test is part of what it checks. Several counts
 * show a lag: a step uses what the one before worked out, and a change appears one step late.
 */
#include "proto/rules/stat_step.h"

#include <gmock/gmock.h>

#include "core/random.h"
#include "proto/rules/casts.h"
#include "tests/proto/fighters.h"

namespace brimhold::proto {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class StatStep : public testing::Test {
protected:
    void step(double frames = 1) { giveStat(unit, frames, random); }

    // The numbers, from 1, of the steps of one frame unit in which `stat` changed.
    std::vector<int> changesOf(const double& stat, int steps) {
        std::vector<int> changes;
        for (int i = 1; i <= steps; ++i) {
            const double before = stat;
            step();
            if (stat != before) {
                changes.push_back(i);
            }
        }
        return changes;
    }

    Random random;
    Dummy unit;
    // A tick is worth 5: dot_per takes 10 percent of the attacker's damage, which is 50 at both
    // ends and so leaves no random spread.
    Skill poison{.damage = 1,
                 .con = 180,
                 .acp = 60,
                 .dot_per = 10,
                 .stat_idx = {StatCode::Confusion},
                 .attacker_min_damage = 50,
                 .attacker_max_damage = 50};
};

TEST_F(StatStep, TheGaugeGainsWhatTheStepBeforeWorkedOut) {
    unit.acpgen = unit.static_acpgen = 2;
    // This step adds the initial 2 and works out 2 * 50 = 100. The next adds that 100 and works
    // out 80, and the third reaches 182. The fourth adds nothing more.
    step(50);
    EXPECT_EQ(unit.cur_acp, 2);
    step(40);
    EXPECT_EQ(unit.cur_acp, 102);
    EXPECT_FALSE(unit.attackready);
    step();
    step();
    EXPECT_EQ(unit.cur_acp, 182);
    EXPECT_TRUE(unit.attackready);
}

TEST_F(StatStep, AnEffectTicksAndCountsOnceMoreBeforeItGoes) {
    gettingSpellEffect(unit, poison);
    // The first tick comes in step 60 and the next 61 steps later. A third would fall in step 182,
    // but the effect goes in step 181.
    EXPECT_THAT(changesOf(unit.cur_hp, 180), ElementsAre(60, 121));
    EXPECT_EQ(unit.cur_hp, 990);
    EXPECT_EQ(unit.effects.size(), 1);
    step();
    EXPECT_THAT(unit.effects, IsEmpty());
    EXPECT_TRUE(unit.isTemptated);
    step();
    EXPECT_FALSE(unit.isTemptated);
}

TEST_F(StatStep, ALongStepGivesOneTickOfTheSkillsKind) {
    // Five intervals of 10 fit into the step of 50, yet hp or mp moves by 5 at most, which is one
    // tick. For {2, 2}, zero damage or an acp of zero means no tick.
    const struct {
        combat::Category category;
        double damage, acp, hp, mp;
    } cases[] = {{{2, 2}, 1, 10, 495, 0}, {{2, 2}, 0, 10, 500, 0}, {{2, 2}, 1, 0, 500, 0},
                 {{1, 1}, 0, 10, 505, 0}, {{1, 2}, 0, 10, 500, 5}, {{1, 3}, 1, 10, 500, 0}};
    for (const auto& [category, damage, acp, hp, mp] : cases) {
        Dummy carrier;
        carrier.cur_hp = 500;
        carrier.cur_mp = 0;
        poison.category = category;
        poison.damage = damage;
        poison.acp = acp;
        gettingSpellEffect(carrier, poison);
        giveStat(carrier, 50, random);
        EXPECT_EQ(carrier.cur_hp, hp);
        EXPECT_EQ(carrier.cur_mp, mp);
    }
}

TEST_F(StatStep, BonusesAddUpAndGoWithTheirEffects) {
    const Skill prayer{.con = 1, .stat_idx = {StatCode::AttackUp}, .stat_per = 20};
    const Skill berserk{.con = 100, .stat_idx = {StatCode::Berserk}, .stat_per = 50};
    unit.defence = 200;
    for (const Skill* skill : {&prayer, &prayer, &berserk}) {
        gettingSpellEffect(unit, *skill);
    }
    step();
    EXPECT_EQ(unit.buffeffects.max_damage, 90);
    step();
    step();
    EXPECT_EQ(unit.buffeffects.min_damage, 50);
    EXPECT_EQ(unit.buffeffects.defence, -50);
}

TEST_F(StatStep, AStunEmptiesTheGaugeAndASilenceLeavesABasicAttack) {
    const Skill stun{.con = 5, .stat_idx = {StatCode::Stun}};
    const Skill silence{.con = 5, .stat_idx = {StatCode::Silence}};
    teach(unit, {});
    unit.acpgen = unit.static_acpgen = 1;
    step();
    ASSERT_EQ(unit.skillReady, 1);
    gettingSpellEffect(unit, silence);
    step();
    EXPECT_TRUE(unit.attackready);
    EXPECT_EQ(unit.skillReady, 0);

    gettingSpellEffect(unit, stun);
    EXPECT_FALSE(unit.attackready);
    EXPECT_EQ(unit.cur_acp, 0);
    // The stun's con of 5 holds the gauge at 0 for six steps, and the first gain follows in the
    // seventh.
    EXPECT_THAT(changesOf(unit.cur_acp, 8), ElementsAre(7, 8));
}

TEST_F(StatStep, RegenerationKeepsItsTimes) {
    unit.cur_hp = 1;
    unit.hpgen = 7;
    EXPECT_THAT(changesOf(unit.cur_hp, 360), ElementsAre(179, 359));

    unit.shown.clear();
    unit.cur_mp = 0;
    EXPECT_THAT(changesOf(unit.cur_mp, 120), ElementsAre(59, 119));
    EXPECT_EQ(unit.cur_mp, 6);
    EXPECT_THAT(unit.shown, IsEmpty());
}

TEST_F(StatStep, SeventeenStepsLieBetweenAutomaticChoicesHoweverLongTheyAre) {
    teach(unit, {});
    std::vector<int> choices;
    for (int i = 1; i <= 40; ++i) {
        step(i);
        // Taking the flag back lets the next choice show. The steps grow longer from 1 to 40 frame
        // units, so the even gap of 17 is counted in calls and not in time.
        if (std::exchange(unit.attackready, false)) {
            choices.push_back(i);
        }
    }
    EXPECT_THAT(choices, ElementsAre(1, 18, 35));
}

TEST_F(StatStep, ByHandOnlyAnOrderThatCanBeFollowedHolds) {
    teach(unit, {.mp = 500});
    teach(unit, {.delay = 4});
    unit.addSkillSwitches();
    unit.setAuto(false);
    unit.skillbar->tap(1);
    unit.cooldown(2) = 2;
    // The order for skill 1 cannot be paid with 500 mp, so the step drops it. Skill 2 goes from a
    // cooldown of 2 to 1, and 1 of its delay of 4 gives the cover of 0.25.
    step();
    EXPECT_FALSE(unit.getSkillActivate(1));
    EXPECT_EQ(unit.skillbar->at(2).cover, 0.25);
    step();
    EXPECT_FALSE(unit.skillAvailable(2)) << "it is judged before its cooldown drops";
    step();
    EXPECT_TRUE(unit.skillAvailable(2));
    EXPECT_FALSE(unit.attackready);

    unit.skillbar->tap(1);
    unit.skillbar->tap(2);
    EXPECT_FALSE(unit.getSkillActivate(1));
    step();
    EXPECT_EQ(unit.skillReady, 2);
    EXPECT_FALSE(unit.skillAvailable(2));

    beginCast(unit, 2);
    EXPECT_TRUE(unit.getSkillActivate(2));
    // With the bar in view the order outlives its cast; with the bar hidden, the cast clears it.
    unit.skillbar->hidden = true;
    beginCast(unit, 2);
    EXPECT_FALSE(unit.getSkillActivate(2));
}

}  // namespace
}  // namespace brimhold::proto
