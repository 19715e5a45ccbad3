// Damage, targets and what a skill does to them.
#include <gmock/gmock.h>

#include <set>

#include "core/random.h"
#include "proto/rules/casts.h"
#include "proto/rules/targets.h"
#include "proto/rules/vitals.h"
#include "tests/proto/fighters.h"

namespace brimhold::proto {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Checks the battle rules on bare fighters, with no field or page around them. Single calls on a
// Dummy come first: losses and gains, their bounds, and the roll for a miss. The Three fixture
// then sets a caster before three targets and follows a skill from the order of its targets,
// through the side it falls on, to its hits and the effects it leaves. A Dummy notes the amounts
// shown for it, so a test can tell separate blows from their sum.
TEST(DamageHp, GoesByJobAndDefence) {
    const struct {
        DamageRequest request;
        Job target;
        double loss;
    } cases[] = {
        {{100, Job::Warrior, 0}, Job::Thief, 106},
        {{100, Job::Magician, 0}, Job::Warrior, 106},
        {{100, Job::Thief, 0}, Job::Magician, 106},
        {{100, Job::Thief, 0}, Job::Warrior, 82},
        {{100, Job::Cleric, 0}, Job::Thief, 82},
        {{100, Job::Warrior}, Job::Thief, 98},
        {{.damage = 100, .attacker_job = Job::Warrior, .ignoreBalance = true}, Job::Thief, 75},
        {{.damage = 100.5, .ignoreDefence = true}, Job::Thief, 100.5},
    };
    // A fresh target for each row starts from 1000 HP and an empty list of shown amounts. Rows six
    // and seven differ just in ignoreBalance, 98 against 75, so this pairing of jobs adds about 30
    // percent. The last row passes over defence and keeps its half point, so that path does not
    // round.
    for (const auto& [request, job, loss] : cases) {
        Dummy target;
        target.job_type = job;
        target.defence = 60;
        target.buffeffects.defence = 40;
        damageHP(target, request);
        EXPECT_EQ(target.cur_hp, 1000 - loss);
        EXPECT_THAT(target.shown, ElementsAre(loss));
    }
}

TEST(Vitals, StayWithinTheirBoundsAndTheLastPointKills) {
    // The unit starts full, at 1000 HP and 100 MP. Taking 150 MP stops at 0, giving 150 stops at
    // 100, one more HP changes nothing, and 500 on the gauge stops at 180.
    Dummy unit;
    damageMP(unit, {150});
    EXPECT_EQ(unit.cur_mp, 0);
    recoverMP(unit, {150});
    recoverHP(unit, {1});
    giveACP(unit, 500);
    EXPECT_THAT((std::array{unit.cur_mp, unit.cur_hp, unit.cur_acp}), ElementsAre(100, 1000, 180));

    const Skill curse{.con = 100};
    gettingSpellEffect(unit, curse);
    // The loss equals the HP that is left, so reaching exactly 0 must count as death. Death also
    // clears the effect that was given just before.
    rawDamageHP(unit, {1000});
    EXPECT_FALSE(unit.live);
    EXPECT_THAT(unit.effects, IsEmpty());
}

TEST(Miss, ComesByDodgeLessHitAndNeverOnAStunnedTarget) {
    Random random;
    Dummy attacker;
    Dummy target;
    const auto misses = [&] {
        int count = 0;
        for (int i = 0; i < 5000; ++i) {
            count += rollMiss(attacker, target, random);
        }
        return count;
    };
    // Dodge less hit is 300 - 100 = 200 in a thousand, or about 1000 misses in 5000 rolls. The
    // standard deviation is about 28, so a margin of 100 leaves room for chance. A stun, or a hit
    // rate equal to the dodge, brings the count to exactly 0.
    target.dodge_rate = 300;
    attacker.hit_rate = 100;
    EXPECT_NEAR(misses(), 1000, 100);
    target.stunned = true;
    EXPECT_EQ(misses(), 0);
    target.stunned = false;
    attacker.hit_rate = 300;
    EXPECT_EQ(misses(), 0);
}

// Three targets at positions 1 to 3 and a caster who is not among them. The lists hold pointers,
// so a change to a, b or c shows in them at once.
class Three : public testing::Test {
protected:
    Random random;
    Dummy caster;
    Dummy a{1};
    Dummy b{2};
    Dummy c{3};
    const Fighters all{&a, &b, &c};

    std::array<double, 3> hp() const { return {a.cur_hp, b.cur_hp, c.cur_hp}; }
};

TEST_F(Three, SortTargetsOrdersByEachPriority) {
    const struct {
        int priority;
        double Fighter::*stat;
        bool ascending;
    } cases[] = {{4, &Fighter::cur_hp, false},  {5, &Fighter::max_damage, false},
                 {6, &Fighter::defence, false}, {7, &Fighter::acpgen, false},
                 {8, &Fighter::cur_acp, false}, {9, &Fighter::cur_hp, true},
                 {11, &Fighter::cur_mp, true},  {13, &Fighter::cur_mp, false},
                 {14, &Fighter::defence, true}};
    // With 20, 30 and 10 the falling order is b, a, c and the rising one c, a, b. Neither is the
    // order of the input, so a sort that did nothing would fail.
    for (const auto& [priority, stat, ascending] : cases) {
        a.*stat = 20;
        b.*stat = 30;
        c.*stat = 10;
        EXPECT_EQ(sortTargets(static_cast<Priority>(priority), all, random),
                  (ascending ? Fighters{&c, &a, &b} : Fighters{&b, &a, &c}))
            << priority;
        // Equal values again, so that in the next row the stat under test is the one that tells
        // the three apart.
        a.*stat = b.*stat = c.*stat = 0;
    }
    const Fighters mixed{&b, &c, &a};
    EXPECT_EQ(sortTargets(Priority::Front, mixed, random), all);
    EXPECT_THAT(sortTargets(Priority::Back, mixed, random), ElementsAre(&c, &b, &a));
    for (const int unordered : {0, 1, 12, 15}) {
        EXPECT_EQ(sortTargets(static_cast<Priority>(unordered), mixed, random), mixed);
    }

    // Of the priorities that may be drawn only one tells these three apart, and it is not Front.
    std::set<Fighter*> firsts;
    // The stats are all level here, so a drawn stat priority leaves b in front as it came, and
    // Back brings c. Front would bring a. In 200 draws both outcomes are all but certain to turn
    // up.
    for (int i = 0; i < 200; ++i) {
        firsts.insert(sortTargets(Priority::AtRandom, mixed, random).front());
    }
    EXPECT_EQ(firsts, (std::set<Fighter*>{&b, &c}));
}

TEST_F(Three, SidesFollowTheSkillAndSwapInConfusion) {
    const Roster roster{.heroes = {&a, &b}, .monsters = {&c, &caster}};
    c.isMonster = true;
    dead(caster);
    EXPECT_THAT(roster.getDeadMonsters(), ElementsAre(&caster));
    EXPECT_THAT(roster.getDeadPlayers(), IsEmpty());
    const auto targets = [&](int cate1, int targetnum) {
        return skillTargets(b, {.category = {cate1, 1}, .targetnum = targetnum}, roster, random);
    };
    // The caster b is a hero. Category 1 gives its own side, 2 the living monsters without the
    // dead one, and 3 gives b itself even with a targetnum of 2. In category 4 the targetnum
    // decides between b alone and the whole side.
    EXPECT_THAT(targets(1, 1), ElementsAre(&a, &b));
    EXPECT_THAT(targets(2, 1), ElementsAre(&c));
    EXPECT_THAT(targets(3, 2), ElementsAre(&b));
    EXPECT_THAT(targets(4, 1), ElementsAre(&b));
    EXPECT_THAT(targets(4, 2), ElementsAre(&a, &b));
    EXPECT_EQ(attackTarget(c, roster, random), &a);

    // Confusion turns both kinds of choice round: the skill for its own side now falls on c, and b
    // strikes its comrade a. The monster c is the last one living on its side, so it strikes
    // itself.
    b.isTemptated = c.isTemptated = true;
    EXPECT_THAT(targets(1, 1), ElementsAre(&c));
    EXPECT_EQ(attackTarget(b, roster, random), &a);
    EXPECT_EQ(attackTarget(c, roster, random), &c);
}

TEST_F(Three, HitsStopAtADeathAndTheEffectCountsTheFallen) {
    const Skill flurry{.targetnum = 2, .num = 3, .damage = 200, .con = 60};
    // A blow is (100 + 25) * 200 percent = 250. The first takes a from 300 to 50 and the second
    // kills it, so the third is not dealt. Against b all three land, 1000 - 750 = 250.
    caster.buffeffects = {.min_damage = 25, .max_damage = 25};
    a.cur_hp = 300;
    applySkill(caster, flurry, all, random);
    EXPECT_THAT(a.shown, ElementsAre(250, 250));
    EXPECT_THAT(hp(), ElementsAre(0, 250, 1000));
    // The fallen a still fills one of the two places for the effect. So b gets it, a holds
    // nothing, and c is not moved up.
    EXPECT_THAT((std::array{a.effects.size(), b.effects.size(), c.effects.size()}),
                ElementsAre(0, 1, 0));

    // Damage passes over one who had fallen before.
    crowdDamage(caster, {.targetnum = 2, .damage = 40}, all, random);
    EXPECT_THAT(hp(), ElementsAre(0, 200, 950));
}

TEST_F(Three, ASkillHealsDrainsOrHurtsItsOwnCaster) {
    // With blows of exactly 120, 50 percent heals 60 HP, while b stays at its full 1000. The
    // second skill gives 60 MP by its stat_per of 50, not by its damage of 1. Code 17 then takes
    // 25 percent, 30, from MP and leaves HP alone. Category 3 costs the caster 60 HP.
    caster.min_damage = caster.max_damage = 120;
    a.cur_hp = 500;
    a.cur_mp = 0;
    applySkill(caster, {.category = {1, 1}, .targetnum = 2, .damage = 50}, all, random);
    EXPECT_THAT(hp(), ElementsAre(560, 1000, 1000));
    applySkill(caster, {.category = {1, 2}, .damage = 1, .stat_per = 50}, all, random);
    EXPECT_EQ(a.cur_mp, 60);
    applySkill(caster, {.damage = 25, .stat_idx = {static_cast<StatCode>(17)}}, all, random);
    EXPECT_EQ(a.cur_mp, 30);
    EXPECT_EQ(a.cur_hp, 560);
    applySkill(caster, {.category = {3, 1}, .damage = 50}, {&caster}, random);
    EXPECT_EQ(caster.cur_hp, 940);
}

TEST_F(Three, TheImmuneTakeTheDamageOfADisablingSkillButNotItsEffect) {
    const Skill stun{.damage = 100, .con = 60, .stat_idx = {StatCode::Stun, StatCode::Confusion}};
    const Skill weaken{.con = 60, .stat_idx = {StatCode::AttackUp, StatCode::DefenceUp}};
    a.isImmunedCharacter = true;
    applySkill(caster, stun, all, random);
    applySkill(caster, weaken, all, random);
    EXPECT_EQ(a.cur_hp, 900);
    EXPECT_FALSE(a.stunned);
    // An effect keeps the address of its skill, so this comparison shows which of the two got
    // through. The refused stun still cost 100 HP.
    EXPECT_THAT(a.effects, ElementsAre(testing::Field(&Effect::skilldata, &weaken)));
}

}  // namespace
}  // namespace brimhold::proto
