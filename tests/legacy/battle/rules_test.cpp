/*
 * Tests the rules of battle as plain functions, without a scene or a clock. A Duel holds two plain
 * fighters and a source of chance; a test changes their records or current conditions, calls a
 * rule and compares the outcome. Most expected numbers are exact because chances are set to 100 or
 * the rule draws none, and the roundings are part of what is checked. Where luck remains, a
 * thousand tries are counted against a tolerance. Fighters keep what a blow does to them, so the
 * table tests build a new Duel for each row.
 */
#include <gmock/gmock.h>

#include <set>

#include "core/random.h"
#include "legacy/battle/rules/blows.h"
#include "legacy/battle/rules/effects.h"
#include "legacy/battle/rules/reels.h"
#include "legacy/battle/rules/shadows.h"
#include "legacy/battle/rules/skills.h"
#include "tests/legacy/battle/records.h"

namespace brimhold::legacy::battle {
namespace {

using testing::ElementsAre;

struct Duel {
    Fighter attacker{plainUnit(), Side::Player, 1};
    Fighter target{plainUnit(), Side::Enemy, 1};
    Random random;

    // A positive amount is damage here and a negative one healing, while the total has the sign of
    // the change in life: 100 goes in and -75 comes out.
    Outcome hit(double dmg = 100, BlowKind kind = BlowKind::Normal) {
        return resolveHit(target, attacker, dmg, kind, random);
    }
    // A chance of 100 makes each damaging or healing hit critical, and the bonus is 150 percent of
    // the amount on top of it.
    void makeCritical() {
        attacker.now.cri = 100;
        attacker.now.fatal = 150;
    }
    // Of a thousand tries.
    int count(const std::function<bool()>& happens) {
        int times = 0;
        for (int i = 0; i < 1000; ++i) {
            times += happens();
        }
        return times;
    }
};

// Defence 100 leaves 75 of 100, and most rows start from there. The critical bonus is 112.5, which
// becomes 112 and makes 187. Job advantage gives 75 * 1.2 = 90. A counterattack of 50 percent
// gives 37.5 and rounds up to 38, but a cut of 30 percent gives 52.5 and ends at 52.
TEST(LegacyRules, ABlowOf100AgainstDefence100) {
    const struct {
        const char* name;
        void (*prepare)(Duel&);
        double total;
    } kCases[] = {
        {"plain", [](Duel&) {}, -75},
        {"damage rounds up", [](Duel& d) { d.target.now.def = 99; }, -76},
        {"the critical bonus rounds halves upward", [](Duel& d) { d.makeCritical(); }, -187},
        {"job advantage", [](Duel& d) { d.target.data.s_job = Job::Thief; }, -90},
        {"no disadvantage", [](Duel& d) { d.target.data.s_job = Job::Magician; }, -75},
        {"broken defence", [](Duel& d) { d.attacker.data.dis_dmg = 10; }, -82},
        {"a counterattack", [](Duel& d) { d.attacker.isCounter = 50; }, -38},
        {"a cut rounds towards no damage",
         [](Duel& d) { d.target.addEffect(effectWith({StatCode::DamageCut}, 30)); }, -52},
        {"a cut among other codes does nothing",
         [](Duel& d) {
             d.target.addEffect(effectWith({StatCode::DamageCut, StatCode::DodgeUp}, 30));
         },
         -75},
    };
    for (const auto& row : kCases) {
        Duel duel;
        // Set before the row's own changes, so that a row can replace it, as the one with defence
        // 99 does.
        duel.target.now.def = 100;
        row.prepare(duel);
        EXPECT_EQ(duel.hit().total, row.total) << row.name;
    }
}

TEST(LegacyRules, ReflectionCountsBeforeDefenceAndLifeStealBeforeTheCriticalBonus) {
    Duel duel;
    duel.makeCritical();
    duel.target.now.def = 100;
    duel.target.addEffect(effectWith({StatCode::Reflect}, 33));
    duel.attacker.data.hp_suction = 10;
    const Outcome outcome = duel.hit();
    // The 33 is a third of the raw 100; after defence it would be about 25. The stolen life is 10
    // percent of 75, rounded up from 7.5, and not of the critical 187.
    EXPECT_THAT(outcome.reflected, ElementsAre(33));
    EXPECT_EQ(outcome.stolen, 8);

    const Outcome heal = duel.hit(-40, BlowKind::Skill);
    // Healing passes by the defence but can be critical: 40 and a bonus of 60.
    EXPECT_EQ(heal.total, 100);
    EXPECT_TRUE(heal.reflected.empty());
}

TEST(LegacyRules, EquipmentServesNormalHitsOnly) {
    for (const BlowKind kind : {BlowKind::Normal, BlowKind::Skill}) {
        Duel duel;
        UnitData& gear = duel.attacker.data;
        gear.dis_dmg = gear.r_acp = 10;
        gear.s_faint = gear.hp_suction = 100;
        duel.target.data.s_acp.gauge = 90;
        const Outcome outcome = duel.hit(100, kind);
        // All four marks must agree with the kind of blow: present after a normal hit, absent
        // after a skill.
        EXPECT_THAT((std::array{outcome.breaksDefence, outcome.faints, outcome.stolen > 0,
                                duel.target.data.s_acp.gauge == 0}),
                    testing::Each(kind == BlowKind::Normal));
    }
}

TEST(LegacyRules, WhoOwesACounterattack) {
    const struct {
        const char* name;
        void (*prepare)(Duel&);
        std::optional<double> owed;
    } kCases[] = {
        {"by chance", [](Duel&) {}, 50},
        {"not against a counterattack", [](Duel& d) { d.attacker.isCounter = 50; }, {}},
        {"an effect answers one all the same",
         [](Duel& d) {
             d.attacker.isCounter = 50;
             d.target.addEffect(effectWith({StatCode::Counter}, 70));
         },
         70},
        {"not when the hit stuns", [](Duel& d) { d.attacker.data.s_faint = 100; }, {}},
        {"not while fainted", [](Duel& d) { d.target.addEffect(faintEffect()); }, {}},
    };
    for (const auto& row : kCases) {
        Duel duel;
        // A certain chance, so a row without a debt shows that something forbade it. Chance owes
        // 50 percent, an effect its own strength.
        duel.target.data.s_counter = 100;
        row.prepare(duel);
        duel.hit();
        EXPECT_EQ(duel.target.isCounter, row.owed) << row.name;
        // Striking uses up the attacker's own debt, also in the rows that start with one of 50.
        EXPECT_FALSE(duel.attacker.isCounter) << row.name;
    }
}

TEST(LegacyRules, RealTimeDamageRoundsDown) {
    Duel duel;
    duel.target.now.def = 100;
    const auto total = [&](double dmg) {
        return resolveRealTimeHit(duel.target, duel.attacker, dmg, duel.random).total;
    };
    // The sign is the other way round from resolveHit: damage goes in negative. Healing of 30
    // comes through whole despite the defence.
    EXPECT_EQ(total(-100), -66);
    EXPECT_EQ(total(30), 30);
    duel.attacker.data.dis_dmg = 10;
    EXPECT_EQ(total(-100), -74);
}

TEST(LegacyRules, OnlyTheDodgeOfAHittingSkillHasNoCap) {
    Duel duel;
    Skill skill = strikeSkill();
    const auto dodgesBlow = [&] { return dodges(duel.target, duel.attacker, duel.random); };
    const auto dodgesSkill = [&] { return dodgesOnLanding(skill, duel.target, duel.random); };
    duel.target.now.dodge = 1000;
    // The cap is 80 percent, however high the dodge. The tolerance of 40 is about three standard
    // deviations of a thousand tries.
    EXPECT_NEAR(duel.count(dodgesBlow), 800, 40);
    duel.attacker.data.s_hit = 1001;
    // One point of hit above the dodge ends the dodging of blows, yet the skill is still dodged
    // each time, since the attacker has no part in that call.
    EXPECT_EQ(duel.count(dodgesBlow), 0);
    EXPECT_EQ(duel.count(dodgesSkill), 1000);
    // With this flag the cap of 80 percent returns for skills; healing, below, is not dodged at
    // all.
    skill.s_con.applies = true;
    EXPECT_NEAR(duel.count(dodgesSkill), 800, 40);
    skill.category = combat::category::kHeal;
    EXPECT_EQ(duel.count(dodgesSkill), 0);
}

TEST(LegacyRules, StatCodesBuildOnWhatCameBefore) {
    Fighter unit(plainUnit(), Side::Player, 1);
    unit.data.s_acp.speed = 99;
    unit.now = {.dmgMin = 15, .dmgMax = 25, .def = 15, .cri = 5, .fatal = 50, .dodge = 30};
    using enum StatCode;
    applyStatCodes(unit, effectWith({AttackUp, CriticalChance, CriticalBonus, DodgeUp}, 10));
    applyStatCodes(unit, effectWith({AttackUp, DefenceUp}, -10));
    applyStatCodes(unit, effectWith({Stun}));
    applyStatCodes(unit, effectWith({SpeedUp}, 20));
    const Condition& now = unit.now;
    // Fractions are dropped: 15 rises to 16.5 and falls to 14, 25 rises to 27.5 and falls to 24,
    // and defence 15 falls from 13.5 to 13. The critical chance is added, 5 + 10, while bonus and
    // dodge grow by a tenth. The gauge rate is 20 percent of the speed 99, 19.8 cut to 19.
    EXPECT_THAT(
        (std::array{now.dmgMin, now.dmgMax, now.def, now.cri, now.fatal, now.dodge, now.gaugeRate}),
        ElementsAre(14, 24, 13, 15, 55, 33, 19));
}

TEST(LegacyRules, ASkillsAmounts) {
    Duel duel;
    Skill skill{.category = {2, 2}, .s_dmg = 33.3, .s_fixed_dmg = 5, .s_dot = 2};
    // 33.3 percent of the attack of 100 and the fixed 5 make 38.3, rounded away from zero to 39,
    // or -39 for healing.
    EXPECT_EQ(skillHitAmount(skill, duel.attacker, duel.random), 39);
    EXPECT_EQ(effectOf(skill, duel.attacker, duel.random).s_hpDot, 0);
    skill.s_dot_per = 10.5;
    // The fixed 2 counts only beside a percentage: 10.5 + 2 = 12.5. This rounds down on either
    // side of zero, so damage is 12 and healing -13.
    EXPECT_EQ(effectOf(skill, duel.attacker, duel.random).s_hpDot, 12);
    skill.category = combat::category::kHeal;
    EXPECT_EQ(skillHitAmount(skill, duel.attacker, duel.random), -39);
    EXPECT_EQ(effectOf(skill, duel.attacker, duel.random).s_hpDot, -13);
}

TEST(LegacyRules, PrioritiesOrderTheTargetsAndALotIsDrawnOnce) {
    std::vector<Fighter> side;
    Fighters candidates;
    // The candidates point into this vector; if it grew and moved its elements, they would dangle.
    side.reserve(3);
    for (int num = 1; num <= 3; ++num) {
        candidates.push_back(&side.emplace_back(plainUnit(), Side::Enemy, num));
    }
    side[1].data.s_hp.current = 10;
    side[2].data.s_mp.current = 0;
    Random random;
    // The skill is taken by value, because choosing targets may write to it.
    const auto order = [&](Skill skill) {
        std::vector<int> nums;
        for (const Fighter* target : chooseSkillTargets(skill, candidates, random)) {
            nums.push_back(target->num);
        }
        return nums;
    };
    // Asking for nine targets of three gives all three. Under LeastMp, below, number 3 with no mp
    // is the one left out.
    EXPECT_THAT(order({.s_first_unit = Priority::Back, .s_targetnum = 9}), ElementsAre(3, 2, 1));
    EXPECT_THAT(order({.s_first_unit = Priority::MostWounded}), ElementsAre(2));
    EXPECT_THAT(order({.s_first_unit = Priority::LeastMp, .s_targetnum = 2}), ElementsAre(1, 2));

    std::set<int> drawn;
    // The drawn priority replaces AtRandom in the skill itself, so later choices with that skill
    // keep it. With eight to draw from, 200 draws all but surely show each.
    for (int i = 0; i < 200; ++i) {
        Skill skill{.s_first_unit = Priority::AtRandom};
        chooseSkillTargets(skill, candidates, random);
        drawn.insert(static_cast<int>(skill.s_first_unit));
    }
    EXPECT_THAT(drawn, ElementsAre(2, 3, 4, 5, 6, 7, 8, 9));
}

TEST(LegacyRules, AutoPlayHelpsOnlyTheWoundedAndPicksOnlyWhatIsReady) {
    Duel duel;
    std::vector<Skill>& skills = duel.attacker.data.skillU;
    skills.assign(4, strikeSkill());
    skills[1].category = combat::category::kHeal;
    skills[2].s_delay.current = 599;
    skills[3].s_mp = 51;
    // The pick is a pointer into skillU, so skills are told apart by address and the list must not
    // grow in between.
    const auto picksOf = [&](const Skill* skill) {
        return duel.count(
            [&] { return pickSkill(duel.attacker, {&duel.target}, 10, duel.random) == skill; });
    };
    // One point above half of 1000, so healing is out. The third skill lacks one step of its
    // delay, and the fourth costs 51 of 50 mp. The first is taken at the given 10 percent, about
    // 100 times in 1000.
    duel.target.data.s_hp.current = 501;
    EXPECT_NEAR(picksOf(&skills[0]), 100, 30);
    EXPECT_EQ(picksOf(&skills[1]) + picksOf(&skills[2]) + picksOf(&skills[3]), 0);
    duel.target.data.s_hp.current = 500;
    // At exactly half the life, healing is picked each time, without regard to the 10 percent.
    EXPECT_EQ(picksOf(&skills[1]), 1000);
}

TEST(LegacyRules, WeaponFramesStandInForASkillsOwn) {
    Skill skill{.s_skill = 2, .s_skill_img = 14};
    EXPECT_EQ(hitReel(skill).frames.back(), "images/effect/b_dagger_6.png");
    EXPECT_EQ(hitReel(skill).strikeFrame, 3);
    EXPECT_EQ(buffReel(skill).frames.size(), 20U);
    // The stun code alone changes the buff's frames; image 16 leads to the same ones without any
    // code.
    skill.s_stat_idx = {StatCode::Stun};
    EXPECT_EQ(buffReel(skill).frames.front(), "images/effect/b_mace_1.png");
    EXPECT_EQ(buffReel({.s_skill_img = 16}).frames, buffReel(skill).frames);
}

TEST(LegacyRules, AShadowGoesByTheWholeName) {
    EXPECT_EQ(shadowOf("M_C13_3").y, 78);
    EXPECT_EQ(shadowOf("P_Ht1").x, 4);
    EXPECT_EQ(shadowOf("M_C1_5").y2, 0);
    // This name begins like P_W1 and would be confused with it if beginnings were compared.
    EXPECT_EQ(shadowOf("P_W11").y2, 0);
}

}  // namespace
}  // namespace brimhold::legacy::battle
