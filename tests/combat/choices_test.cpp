// Targets, auto play, and whom a pet's skill reaches.

#include <fmt/core.h>
#include <gmock/gmock.h>

#include <set>

#include "combat/rules/choices/auto_play.h"
#include "combat/rules/choices/targets.h"
#include "combat/rules/pets/pet_skill.h"
#include "tests/combat/fighters.h"

namespace brimhold::combat {
namespace {

using testing::ElementsAre;

std::vector<int> numbersOf(const Fighters& fighters) {
    std::vector<int> numbers;
    std::ranges::transform(fighters, std::back_inserter(numbers), &Fighter::num);
    return numbers;
}

// Three heroes, numbered 1 to 3, face one monster numbered 100, and the helpers put questions to
// the rules about this roster. The tests change fighters in place between questions, so later
// expectations rest on the state that earlier lines left behind.
class ChoicesTest : public testing::Test, public Roster {
protected:
    std::vector<int> targetsOf(const SkillSpec& skill, Fighter& caster) {
        return numbersOf(chooseSkillTargets(skill, caster, everyone, battleType, random));
    }

    int attackTarget(const Fighter& attacker) {
        const Fighter* target = chooseAttackTarget(attacker, everyone, battleType, random);
        return target ? target->num : 0;
    }

    // The fighter's list shares ownership of the skill, so the raw pointer survives any regrowth
    // of that list. Tests change the skill through it and recognise it in a choice.
    static BattleSkill* learn(Fighter& fighter, Category kind) {
        return fighter.data.skillU.emplace_back(std::make_shared<BattleSkill>(skillOfKind(kind)))
            .get();
    }

    // A try in which no skill is chosen counts as a miss. Skills are compared by address, so two
    // of the same kind stay distinct.
    double picks(Fighter& chooser, const BattleSkill* skill) {
        return percentOf([&] {
            const auto choice = chooseAutoSkill(chooser, everyone, random);
            return choice && choice->pick.skill == skill;
        });
    }

    std::vector<PetStrike> petCasts(const SkillSpec& skill, int pet_index = 1) {
        return castPetSkill({skill, pet_index, Side::Enemy, battleType}, everyone, random);
    }

    // Members are initialised in this order, which hands out the numbers 1, 2 and 3 that the
    // expectations use. The references stay valid when a test adds more fighters, because the
    // roster keeps them in a deque that grows at its end.
    Fighter& first = add(Side::Player);
    Fighter& second = add(Side::Player);
    Fighter& third = add(Side::Player);
    Fighter& monster = add(Side::Enemy);
    BattleType battleType = BattleType::Stage;
};

TEST_F(ChoicesTest, PrioritiesOrderTheCandidates) {
    // The values make different measures disagree. Current HP of 900, 600 and 500 gives the order
    // 2, 1, 3, while the shares of 30 %, 50 % and 100 % give 2, 3, 1, so a mix-up of the two would
    // show.
    first.data.s_hp = {600, 600};
    second.data.s_hp = {900, 3000};
    third.data.s_hp = {500, 1000};
    second.now.dmgMax = 90;
    third.now.dmgMax = 110;
    first.now.def = 20;
    second.now.def = 30;
    first.data.s_acp = {100, 90};
    second.data.s_acp = {110, 120};
    third.data.s_acp = {150, 100};
    first.data.s_mp.current = 50;
    third.data.s_mp.current = 70;
    third.addEffect({.category = category::kDebuff});
    second.addEffect({.category = category::kSelfBuff});

    const std::map<int, std::vector<int>> orders{
        {1, {1, 2, 3}},  {2, {1, 2, 3}},  {3, {3, 2, 1}},  {4, {2, 1, 3}}, {5, {3, 1, 2}},
        {6, {2, 1, 3}},  {7, {2, 3, 1}},  {8, {3, 1, 2}},  {9, {2, 3, 1}}, {11, {1, 3, 2}},
        {12, {1, 2, 3}}, {13, {2, 3, 1}}, {14, {3, 1, 2}}, {15, {3, 1, 2}}};
    SkillSpec skill = damageSkill();
    skill.s_targetnum = 9;
    for (const auto& [code, order] : orders) {
        skill.s_first_unit = code;
        EXPECT_EQ(targetsOf(skill, monster), order) << "priority " << code;
        // Only a cast knows the priority by debuffs.
        const std::vector<int> otherwise = code == 15 ? std::vector{1, 2, 3} : order;
        Fighters sorted = livingOf(everyone, Side::Player);
        sortByPriority(static_cast<Priority>(code), sorted, random);
        EXPECT_EQ(numbersOf(sorted), otherwise) << "priority " << code;
    }

    skill.s_first_unit = 10;
    // Three heroes can stand in 3! = 6 orders. If all are equally likely, a hundred draws miss one
    // less than once in a million runs.
    std::set<std::vector<int>> drawn;
    for (int i = 0; i < 100; ++i) {
        drawn.insert(targetsOf(skill, monster));
    }
    EXPECT_EQ(drawn.size(), 6U);
}

TEST_F(ChoicesTest, HealsGoToTheCasterAloneOrFirstToALowTank) {
    SkillSpec heal = skillOfKind(category::kHeal);
    heal.s_targetnum = 2;
    heal.s_first_unit = 1;
    EXPECT_THAT(targetsOf(heal, second), ElementsAre(2));

    heal.s_first_unit = 9;
    first.data.s_hp.current = 400;
    third.data.s_hp.current = 100;
    EXPECT_THAT(targetsOf(heal, second), ElementsAre(3, 1));
    // In the ruins hero 1, at 400 of 1000, comes before hero 3, who has only 100, and the second
    // place goes to the unhurt hero 2. At 500 the usual order returns, so half of the HP is
    // already too much for this rule.
    battleType = BattleType::Ruins;
    EXPECT_THAT(targetsOf(heal, second), ElementsAre(1, 2));
    EXPECT_EQ(orderPetTargets(heal, Side::Player, everyone, battleType, random).front(), &first);
    first.data.s_hp.current = 500;
    EXPECT_THAT(targetsOf(heal, second), ElementsAre(3, 1));
}

TEST_F(ChoicesTest, BasicAttacksFollowTauntsConfusionAndTheWorldBossRule) {
    EXPECT_EQ(attackTarget(monster), 1);
    second.addEffect(lasting({}, 0, skill_image::kPetTaunt));
    EXPECT_EQ(attackTarget(monster), 2);
    third.addEffect(lasting({}, 0, skill_image::kTaunt));
    EXPECT_EQ(attackTarget(monster), 3);

    // A confused hero turns on its own side but not on itself: hero 2 with the pet taunt is
    // struck, though hero 3 carries the stronger taunt. The monster has no ally, so confusion
    // leaves it without a target.
    third.now.confused = true;
    EXPECT_EQ(attackTarget(third), 2);
    monster.now.confused = true;
    EXPECT_EQ(attackTarget(monster), 0);
    monster.now.confused = false;

    // Both taunts are still in force, yet the world boss strikes hero 1. Once that hero is down,
    // hero 2 is hit in only half of the tries, although the taunt on hero 3 used to win.
    battleType = BattleType::WorldBoss;
    EXPECT_EQ(attackTarget(monster), 1);
    first.live = false;
    EXPECT_NEAR(percentOf([&] { return attackTarget(monster) == 2; }), 50, 1);
}

TEST_F(ChoicesTest, AutoPlayAttacksUntilAnAllyIsHalfDown) {
    const BattleSkill* blast = learn(first, {2, 1});
    const BattleSkill* boon = learn(first, {1, 3});
    first.data.skillU.push_back(nullptr);
    BattleSkill* heal = learn(second, category::kHeal);
    third.data.s_hp.current = 501;
    EXPECT_NEAR(picks(first, blast), 95, 1);
    EXPECT_FALSE(chooseAutoSkill(second, everyone, random));

    third.data.s_hp.current = 500;
    EXPECT_EQ(picks(first, heal), 100);
    const AutoChoice choice = chooseAutoSkill(first, everyone, random).value();
    EXPECT_EQ(choice.pick.attacker, &second);
    EXPECT_FALSE(choice.shown);
    // Confusion makes the monster choose for the heroes, with their skills and their wounded.
    monster.now.confused = true;
    EXPECT_EQ(picks(monster, heal), 100);

    // One more than the healer's 100 MP rules the heal out. With an ally at half, hero 1 now
    // prefers the boon to the blast.
    heal->s_mp = 101;
    EXPECT_NEAR(picks(first, boon), 95, 1);
    heal->s_mp = 100;
    // The cast is charged to hero 3, so the healer keeps the 100 MP that the heal costs. Only the
    // delay then stands in the way, as clearing it shows.
    payForCast(*heal, third);
    EXPECT_EQ(picks(first, heal), 0);
    heal->s_copy_delay2 = 0;
    EXPECT_EQ(picks(first, heal), 100);
}

TEST_F(ChoicesTest, AutoPlayHealsThroughThoseWhoCanAndThoseWhomItHelps) {
    BattleSkill* heal = learn(second, category::kHeal);
    heal->s_first_unit = 9;
    const BattleSkill* blast = learn(second, {2, 1});
    BattleSkill* renewal = learn(first, {1, 3});
    renewal->s_dot_per = 50;
    third.data.s_hp.current = 100;
    for (bool Condition::*disabled : {&Condition::headBing, &Condition::silence}) {
        second.now.*disabled = true;
        EXPECT_NEAR(picks(first, renewal), 95, 1) << "the side must not wait for the healer";
        second.now.*disabled = false;
    }
    for (const int curse : {skill_image::kHealReversal, skill_image::kHealBlock}) {
        // A heal would not help hero 3 now, so the healer attacks, and the renewal, which also
        // restores HP over time, is held back. Code 13 makes the heal worth casting again.
        third.addEffect(lasting({}, 0, curse));
        EXPECT_NEAR(picks(second, blast), 95, 1);
        EXPECT_FALSE(chooseAutoSkill(first, everyone, random));
        heal->s_stat_idx = {13};
        EXPECT_EQ(picks(first, heal), 100) << "it lifts the curse first";
        heal->s_stat_idx.clear();

        // A second hero at half gives the heal a use again, and it passes by hero 3, who is far
        // lower but cursed.
        first.data.s_hp.current = 500;
        EXPECT_EQ(picks(third, heal), 100);
        EXPECT_THAT(targetsOf(*heal, second), ElementsAre(1));
        first.data.s_hp.current = 1000;
        third.ab.clear();
    }
}

TEST_F(ChoicesTest, HealsGoPastThoseWhomTheyWouldHurtAndBoonsDoNot) {
    first.data.s_hp.current = 100;
    third.data.s_hp.current = 300;
    first.addEffect(lasting({}, 0, skill_image::kHealReversal));
    SkillSpec skill = skillOfKind(category::kHeal);
    skill.s_first_unit = 9;
    for (const BattleType type : {BattleType::Stage, BattleType::Ruins}) {
        battleType = type;
        EXPECT_THAT(targetsOf(skill, second), ElementsAre(3));
    }
    // A boon that restores nothing may go to hero 1, who has the least HP. As soon as it heals
    // over time, the reversal counts against that hero again.
    skill.s_cate2 = 3;
    EXPECT_THAT(targetsOf(skill, second), ElementsAre(1));
    skill.s_dot_per = 50;
    EXPECT_THAT(targetsOf(skill, second), ElementsAre(3));
}

TEST_F(ChoicesTest, EachPetCategoryActsAndCountsInItsOwnWay) {
    // The first hero resists everything that can be resisted, and the skill is for one target.
    first.addEffect(lasting({}, 0, skill_image::kHolyLight));
    // A negative loss is a heal. Where a kind of hit is set, the loss reads 0 here, and petHitLoss
    // works one out from that kind. The last target is 2 where the skill went past hero 1.
    const struct {
        Category kind;
        int lastReached;
        double loss;
        PetHits hits;
        bool effect;
    } cases[] = {
        {{1, 1}, 2, -40, PetHits::None, false},  {{1, 2}, 2, -40, PetHits::None, false},
        {{1, 3}, 1, 0, PetHits::None, true},     {{2, 2}, 2, 0, PetHits::None, true},
        {{2, 3}, 2, 0, PetHits::None, true},     {{2, 6}, 1, 0, PetHits::ManaDrain, false},
        {{2, 7}, 1, 0, PetHits::Barrage, false}, {{2, 8}, 1, 0, PetHits::None, false},
        {{2, 9}, 2, 0, PetHits::Piercing, true}, {{2, 10}, 2, 40, PetHits::None, true},
        {{3, 1}, 1, 0, PetHits::None, true},     {{4, 1}, 1, 0, PetHits::None, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(fmt::format("{}/{}", c.kind.s_cate1, c.kind.s_cate2));
        SkillSpec skill = effectSkill(c.kind, {2});
        skill.s_fixed_dmg = 40;
        skill.s_dot = 3;
        // Harmful skills come from the enemy's pet and the others from the heroes' own, so the
        // targets are heroes in each case.
        const Side side = c.kind.isHarmful() ? Side::Enemy : Side::Player;
        const PetStrike last = castPetSkill({skill, 1, side}, everyone, random).back();
        EXPECT_EQ(last.target->num, c.lastReached);
        EXPECT_EQ(last.loss.value_or(0), c.loss);
        EXPECT_EQ(last.hits, c.hits);
        EXPECT_EQ(last.effect != EffectId::None, c.effect);
    }
    EXPECT_TRUE(petCasts(skillOfKind({2, 1})).empty());
    EXPECT_EQ(petCasts(effectSkill({2, 8}, {2})).at(0).resistances.size(), 2U);
}

TEST_F(ChoicesTest, APetsStunRollsAndSparesAllBossesButTheRaids) {
    SkillSpec stun = effectSkill({2, 7}, {9}, 30);
    stun.s_skill_img = "1005";
    const auto stuns = [&](int pet_index) {
        return percentOf([&] {
            first.ab.clear();
            return petCasts(stun, pet_index).at(0).visual == skill_image::kFaint;
        });
    };
    first.statType = StatType::BigBoss;
    EXPECT_NEAR(stuns(1), 30, 1);
    EXPECT_EQ(stuns(46), 0);
    first.statType = StatType::Dragon;
    EXPECT_THAT(petCasts(stun).at(0).resistances, ElementsAre(Resistance::Boss));
}

TEST_F(ChoicesTest, PetHitsMeetDefenceOnlyInABarrageOrABasicHit) {
    SkillSpec skill;
    skill.s_fixed_dmg = 101;
    first.now.def = 300;
    // Defence of 300 halves the barrage: 101 becomes 50.5, and the fraction is dropped. The
    // piercing hit keeps its full 101, and a drain takes just 1 from a boss.
    EXPECT_EQ(petHitLoss(PetHits::Barrage, skill, first), 50);
    EXPECT_EQ(petHitLoss(PetHits::Piercing, skill, first), 101);
    EXPECT_EQ(petHitLoss(PetHits::ManaDrain, skill, add(Side::Enemy, StatType::Boss)), 1);

    std::set<double> rolls;
    for (int i = 0; i < 500; ++i) {
        // Half of 100 is 50, and the roll adds at most 4. The set sorts the results, so the
        // expectation can list them in order.
        rolls.insert(petBasicDamage(100, first, random));
    }
    EXPECT_THAT(rolls, ElementsAre(50, 51, 52, 53, 54));
}

}  // namespace
}  // namespace brimhold::combat
