/*
 * Checks what lasting effects do to a fighter: how they change its condition, tick, run out, get
 * refused or missed, and arrive through accessory specials. A fighter keeps its effects in a list,
 * and each step rebuilds its condition from that list. Tests therefore cast or add effects first,
 * step where time or the condition matters, and then read the result.
 */
#include "combat/rules/effects.h"

#include <gmock/gmock.h>

#include "combat/rules/specials.h"
#include "tests/combat/fighters.h"

namespace brimhold::combat {
namespace {

using Kind = BuffOutcome::Kind;
using testing::ElementsAre;

constexpr Category kBoon{1, 3};

class EffectsTest : public testing::Test, public Roster {
protected:
    // The condition is cleared before the effects are applied again; otherwise a bonus of 50 %
    // would grow on top of itself in each frame. The callback notes the frames in which an effect
    // ticks.
    void step(Fighter& fighter) {
        ++frame;
        fighter.resetCondition();
        stepEffects(fighter, 1.4, [this](Vital, double, int) { ticks.push_back(frame); });
    }

    BuffOutcome cast(const SkillSpec& skill) {
        return applyEffectSkill(skill, a, t, battleType, random);
    }

    std::vector<SpecialStrike> fire(const SkillSpec& skill) {
        return fireSpecial({.skill = skill, .chance = 100}, a, everyone, random);
    }

    Fighter& a = add(Side::Player);
    Fighter& t = add(Side::Enemy);
    BattleType battleType = BattleType::Stage;
    int frame = 0;
    std::vector<int> ticks;
};

TEST_F(EffectsTest, CodesRaiseTheirStats) {
    // An odd base shows that fractions are dropped: 50 % more than 101 is 151.5, which reads 151.
    // Code 15 raises attack by the full 50 % but takes 25 % off defence, so 75.75 reads 75.
    t.data.s_def = t.data.s_fatal = t.data.s_dodge = t.data.s_acp.speed = 101;
    const struct {
        int code;
        double Condition::*stat;
        double expected;
    } cases[] = {{1, &Condition::dmgMin, 150},  {2, &Condition::def, 151},
                 {5, &Condition::criPer, 50},   {6, &Condition::fatal, 151},
                 {7, &Condition::dodge, 151},   {8, &Condition::gaugeGain, 151},
                 {15, &Condition::dmgMax, 150}, {15, &Condition::def, 75},
                 {10000, &Condition::def, 151}, {3, &Condition::def, 101}};
    for (const auto& c : cases) {
        t.ab.clear();
        t.addEffect(lasting({static_cast<StatCode>(c.code)}, 50));
        step(t);
        EXPECT_EQ(t.now.*c.stat, c.expected) << "code " << c.code;
    }

    t.ab.clear();
    // The image changes what the effect means: dodge grows by 200 to 301, not by 20 %, and the
    // stun code does not stun.
    t.addEffect(lasting({StatCode::Stun}, 20, skill_image::kFlatDodge));
    step(t);
    EXPECT_EQ(t.now.dodge, 301);
    EXPECT_FALSE(t.now.headBing);
}

TEST_F(EffectsTest, EffectsCompoundFromTheNewestToTheOldest) {
    t.data.s_def = 100;
    t.addEffect(lasting({StatCode::AttackUp, StatCode::DefenceUp}, 50));
    t.addEffect(lasting({StatCode::Berserk}, 100));
    t.addEffect(lasting({StatCode::AttackUp, StatCode::DefenceUp}, 50));
    step(t);
    // Attack goes from 100 to 150, 300 and 450. Defence falls back to 100 at Berserk and is halved
    // to 50, of which the oldest buff makes 75.
    EXPECT_EQ(t.now.dmgMin, 450);
    // Berserk discards the newest defence buff, but not the oldest.
    EXPECT_EQ(t.now.def, 75);
}

TEST_F(EffectsTest, AnEffectTicksFirstAtOnceAndLastAsItIsTakenOff) {
    SkillSpec poison = effectSkill(category::kDebuff, {20});
    poison.s_dot = 5;
    poison.s_dot_per = 12.5;
    cast(poison);
    // Five plus 12.5 % of 100 is 17.5. Rounding goes down, not towards zero, so the damage is 17
    // here, while the same amount as a heal becomes -18 below.
    EXPECT_EQ(t.ab.at(0).s_hpDot, 17);

    int framesInForce = 0;
    while (!t.ab.empty()) {
        step(t);
        framesInForce += t.now.confused ? 1 : 0;
    }
    // At 1.4 units a frame, 180 units last 129 frames, and the 130th takes the effect off. A tick
    // falls due every 60 units, or 43 frames, and the one at 130 still counts.
    EXPECT_EQ(framesInForce, 129);
    EXPECT_THAT(ticks, ElementsAre(1, 44, 87, 130));

    poison.s_cate1 = 1;
    cast(poison);
    EXPECT_EQ(t.ab.at(0).s_hpDot, -18);
}

TEST_F(EffectsTest, ARecastRenewsButAnotherCasterStacks) {
    const SkillSpec boon = effectSkill(kBoon, {1});
    cast(boon);
    step(t);
    cast(boon);
    ASSERT_EQ(t.ab.size(), 1U);
    EXPECT_EQ(t.ab[0].left, 180);
    applyEffectSkill(boon, t, t, battleType, random);
    EXPECT_EQ(t.ab.size(), 2U);
}

TEST_F(EffectsTest, OnlyAPlainStunHasToRoll) {
    const auto landing = [this](std::vector<int> codes, double strength) {
        const SkillSpec skill = effectSkill(category::kDisable, std::move(codes), strength);
        return percentOf([&] { return cast(skill).kind == Kind::Applied; });
    };
    EXPECT_EQ(landing({9}, 10), 0);
    EXPECT_NEAR(landing({9}, 55), 50, 1);
    EXPECT_EQ(landing({9, 1}, 10), 100);
}

TEST_F(EffectsTest, ImmunityAndBossesRefuseWhatTheyMay) {
    t.now.imm = true;
    EXPECT_EQ(cast(effectSkill(category::kDebuff, {19})).kind, Kind::Refused);
    // The refused cast has silenced the target all the same, and without a step.
    EXPECT_TRUE(t.now.silence);
    EXPECT_EQ(cast(effectSkill({2, 4}, {1})).kind, Kind::Applied);
    EXPECT_TRUE(cast(effectSkill(category::kStrikeAndBuffCaster, {1})).onCaster);
    EXPECT_EQ(a.ab.size(), 1U);

    t.now.imm = false;
    battleType = BattleType::WorldBoss;
    EXPECT_EQ(cast(effectSkill(category::kDisable, {20})).kind, Kind::Resisted);
    EXPECT_EQ(cast(effectSkill(category::kDisable, {9, 1})).kind, Kind::Applied);
}

TEST_F(EffectsTest, OnlyTheStunnedDodgeAndByTheirOwnHitRate) {
    const SkillSpec curse = effectSkill(category::kDebuff, {2});
    const auto missed = [&] { return cast(curse).kind == Kind::Missed; };
    // Dodge of 700 less the target's own hit rate of 200 leaves 500 in a thousand, so half of the
    // casts miss. The caster's 5000 would leave no miss at all, which shows whose rate counts.
    t.now.dodge = 700;
    t.data.s_hit = 200;
    a.data.s_hit = 5000;
    EXPECT_EQ(percentOf(missed), 0);
    t.now.headBing = true;
    EXPECT_NEAR(percentOf(missed), 50, 1);
}

TEST_F(EffectsTest, EachCleanseTakesOffItsOwnKinds) {
    const auto afflictAndCleanse = [this](const std::function<void()>& cleanse) {
        t.ab.clear();
        t.addEffect({.category = category::kDebuff, .image = 1});
        t.addEffect({.category = category::kDisable, .codes = {StatCode::Stun}, .image = 3});
        t.addEffect({.category = category::kDisable, .codes = {StatCode::Silence}, .image = 4});
        t.addEffect({.category = kBoon, .image = 5});
        cleanse();
        std::vector<int> left;
        std::ranges::transform(t.ab, std::back_inserter(left), &ActiveEffect::image);
        return left;
    };
    // Its effect carries image 2, the number that appears last in the lists below.
    const SkillSpec ward = effectSkill(kBoon, {13});
    EXPECT_THAT(afflictAndCleanse([&] { cleanseByHeal(t); }), ElementsAre(4, 5));
    EXPECT_THAT(afflictAndCleanse([&] { applyPetEffectSkill(ward, 1, t, random); }),
                ElementsAre(3, 4, 5, 2));
    EXPECT_FALSE(a.now.imm);
    EXPECT_THAT(afflictAndCleanse([&] { cast(ward); }), ElementsAre(5, 2));
    EXPECT_TRUE(a.now.imm);
}

TEST_F(EffectsTest, AChainSpecialHalvesItsBaseDownToOne) {
    add(Side::Enemy).now.def = 300;
    add(Side::Enemy);
    add(Side::Enemy);
    SkillSpec chain = damageSkill();
    chain.s_skill = skill_number::kChainLightning;
    chain.s_targetnum = 3;
    const auto damages = [&] {
        std::vector<double> amounts;
        for (const SpecialStrike& strike : fire(chain)) {
            amounts.push_back(strike.damage.value());
        }
        return amounts;
    };
    // The base goes 100, 50, 25, and defence of 300 halves the second to 25. From 2 it goes 2, 1,
    // 1, since it stops at 1; defence comes after that and can still bring a strike to 0.
    EXPECT_THAT(damages(), ElementsAre(100, 25, 25));
    chain.s_dmg = 2;
    EXPECT_THAT(damages(), ElementsAre(2, 0, 1));
}

TEST_F(EffectsTest, ASpecialsEffectPassesOnFromThoseThatResistButItsDamageDoesNot) {
    t.statType = StatType::Boss;
    add(Side::Enemy).now.imm = true;
    Fighter& raidBoss = add(Side::Enemy, StatType::BigBoss);
    Fighter& last = add(Side::Enemy);
    SkillSpec skill = effectSkill(category::kDebuff, {2});
    // The boss and the immune enemy resist, the raid boss takes the effect, and the skill, having
    // found its one target, stops before the last enemy.
    EXPECT_EQ(fire(skill).size(), 3U);
    EXPECT_EQ(raidBoss.ab.size(), 1U);
    EXPECT_TRUE(t.ab.empty() && last.ab.empty());

    skill.s_skill = skill_number::kRockslide;
    skill.s_dmg = 70;
    const SpecialStrike strike = fire(skill).at(0);
    EXPECT_EQ(strike.resistance, Resistance::Boss);
    EXPECT_EQ(strike.damage, 70);
}

TEST_F(EffectsTest, ASpecialRenewsItsOwnersBuffAndFiresAtItsChance) {
    const SkillSpec charm = effectSkill(category::kSelfBuff, {1});
    EXPECT_NE(fire(charm).at(0).effect, EffectId::None);
    step(a);
    // A renewal reports no new effect, though the time left is back at 180.
    EXPECT_EQ(fire(charm).at(0).effect, EffectId::None);
    ASSERT_EQ(a.ab.size(), 1U);
    EXPECT_EQ(a.ab[0].left, 180);

    const AccessorySpecial heal{.skill = skillOfKind(category::kHeal), .chance = 12};
    EXPECT_NEAR(percentOf([&] { return !fireSpecial(heal, a, everyone, random).empty(); }), 12, 1);
}

}  // namespace
}  // namespace brimhold::combat
