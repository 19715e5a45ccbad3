// Every difference between the two editions of the turn-based engine, as one experiment each.

#include <gtest/gtest.h>
#include <cmath>

#include "legacy/battle/rules/effects.h"
#include "legacy/battle/turns/actions.h"
#include "tests/legacy/battle/test_scenes.h"

namespace brimhold::legacy::battle {
namespace {

// The gauge at which a unit acts. TurnScene::add starts units at 0, so a trial that wants an
// attack at once writes this value itself.
constexpr double kFull = 180;

// Two units a side, added in this order, so hero and monster stand at the first place of their
// sides. The references are set after the base class is built, because add needs its engine.
struct Trial : TurnScene {
    using TurnScene::TurnScene;

    Unit& hero = add(Side::Player);
    Unit& ally = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    Unit& second = add(Side::Enemy);

    // Counted from the 1000 life a unit starts with, so a blow of 100 reads as 100.
    static double lost(const Unit& unit) { return 1000 - unit.data.s_hp.current; }

    double castsAfterAWhile() {
        run(60);
        return static_cast<double>(casts.size());
    }
    // The milliseconds from the first wound to the end of the action, to the nearest hundred.
    double lingersAfter(const Skill& skill) {
        tap(hero, skill);
        runUntil([this] { return lost(monster) + lost(second) > 0; });
        return hundreds(runUntil([this] { return engine.checkStop(); }));
    }
    // runAction gives -1 when nothing takes a lock within ten frames. The clamp turns that into 0,
    // the answer of an edition whose units do not wait for the pet.
    double petHolds(PetSkill skill) {
        addPet(skill, 1).data.s_acp.gauge = kFull;
        return hundreds(std::max(0, runAction()));
    }
    // Frame counts seldom make round times, and the table compares exactly: 487 ms becomes 500,
    // 430 ms becomes 400.
    static double hundreds(int frames) { return 100 * std::round(frames * kStepTime / 100); }
};

Skill onBoth(int number) {
    Skill skill = strikeSkill(number);
    skill.s_targetnum = 2;
    return skill;
}

// The measures are plain function pointers, so their lambdas capture nothing and reach the scene
// through the argument alone. A yes or no is stored as 1 or 0.
const struct Difference {
    const char* question;
    double (*measure)(Trial&);
    double unitLib;
    double unitLib2;
} kDifferences[] = {
    {"does the end of a skill end an attack",
     [](Trial& t) -> double {
         t.engine.take(Lock::Attack);
         t.engine.release(Lock::Skill);
         return t.engine.checkStop();
     },
     true, false},
    {"from which percent of its side's gauge does auto-play choose",
     [](Trial& t) {
         t.hero.isAuto = true;
         t.hero.data.skillU = {strikeSkill()};
         double percent = 115;
         // The percentage rises before it is tried, so the first try is 116, and each gets thirty
         // frames. An answer of 121 means that 120 was not enough; 140 would mean that nothing was
         // ever queued.
         while (t.skillsQueued == 0 && percent < 140) {
             t.delay(Side::Player) = {++percent, 100};
             t.run(30);
         }
         return percent;
     },
     121, 131},
    {"how wide is the bar of a gauge at one and a half",
     [](Trial& t) -> double {
         // A full bar is 68 wide. One edition lets it grow with the gauge, 1.5 * 68 = 102, the
         // other stops it at 68.
         t.hero.data.s_acp.gauge = 1.5 * kFull;
         t.run(1);
         return t.hero.view().find("baracp")->width();
     },
     102, 68},
    {"how red is a wounded unit",
     [](Trial& t) -> double {
         t.hero.wave();
         return std::round(255 * t.hero.body().figure().tint.r);
     },
     155, 153},
    {"is a target struck that died meanwhile",
     [](Trial& t) -> double {
         chooseTarget(t.hero, &t.monster);
         // The life is emptied between the choice and the blow. No loss of life could show a
         // strike after that, so the shake has to.
         t.monster.data.s_hp.current = 0;
         t.run(200);
         return !t.shakes.empty();
     },
     true, false},
    {"is a target struck once the engine has stopped",
     [](Trial& t) {
         chooseTarget(t.hero, &t.monster);
         t.engine.isstop(true);
         t.run(200);
         return Trial::lost(t.monster);
     },
     100, 0},
    {"what does a counterattack from behind the shield deal",
     [](Trial& t) {
         t.monster.afflict(effectWith({StatCode::Counter}, 40, 9));
         t.hero.data.s_acp.gauge = kFull;
         t.runAction();
         return Trial::lost(t.hero);
     },
     40, 0},
    {"does a side of stunned units cast",
     [](Trial& t) {
         // The tap comes before the stun, so the skill is already asked for when both units are
         // stunned. The answer is a number of casts: true stands for exactly one.
         t.tap(t.hero, strikeSkill());
         t.hero.afflict(effectWith({StatCode::Stun}));
         t.ally.afflict(effectWith({StatCode::Stun}));
         return t.castsAfterAWhile();
     },
     false, true},
    {"does a cast without opponents spend the side's gauge",
     [](Trial& t) -> double {
         t.monster.live = t.second.live = false;
         t.tap(t.hero, strikeSkill());
         t.run(5);
         // These two checks hold in both editions: nothing stays locked, and the caster keeps its
         // 50 mp although the skill costs 10. Only the side's gauge differs, which tap had filled.
         EXPECT_TRUE(t.engine.checkStop() && t.engine.skillQueue(Side::Player));
         EXPECT_EQ(t.hero.data.s_mp.current, 50);
         return !t.delay(Side::Player).ready();
     },
     true, false},
    {"does the caster's hit count against a skill's dodge",
     [](Trial& t) -> double {
         // The dodge goes into both the record and the current condition, so that it holds
         // whichever of the two is read.
         t.hero.data.s_hit = t.monster.data.s_dodge = t.monster.now.dodge = 1000;
         t.tap(t.hero, strikeSkill());
         // An action must really have played; otherwise an unhurt target could mean that nothing
         // was cast.
         EXPECT_GT(t.runAction(), 0);
         return Trial::lost(t.monster) > 0;
     },
     false, true},
    {"does the target's own hit",
     [](Trial& t) -> double {
         t.monster.data.s_hit = t.monster.data.s_dodge = t.monster.now.dodge = 1000;
         // Five casts of 100 must all land to make 500. Where one cast in five lands by luck, all
         // five do so about once in 3000 runs.
         for (int cast = 0; cast < 5; ++cast) {
             t.tap(t.hero, strikeSkill());
             EXPECT_GT(t.runAction(), 0);
         }
         return Trial::lost(t.monster) == 500;
     },
     true, false},
    {"does a dodged skill put its caster back home, or its target",
     [](Trial& t) -> double {
         t.monster.data.s_dodge = t.monster.now.dodge = 1000;
         // One cast in five may land all the same.
         for (int cast = 0; cast < 8 && (cast == 0 || Trial::lost(t.monster) > 0); ++cast) {
             // Life is restored before each cast, so the loss speaks of that cast alone and the
             // loop ends at the first dodge. Both views are moved away from home, so whoever
             // stands there afterwards was put there.
             t.monster.data.s_hp.current = 1000;
             t.hero.view().x = t.monster.view().x = 0;
             t.tap(t.hero, strikeSkill());
             t.run(200);
         }
         const bool casterIsHome = t.hero.position() == t.hero.home();
         EXPECT_NE(t.monster.position() == t.monster.home(), casterIsHome);
         return casterIsHome;
     },
     false, true},
    {"how long does an action outlast an arrow",
     [](Trial& t) { return t.lingersAfter(strikeSkill(4)); }, 500, 100},
    {"and the arrow at its first target, when the last stands far off",
     [](Trial& t) {
         // Distance parts the first wound from the last. The first edition's wait grows from 500
         // to 1000 with it, while the second's stays at 100.
         t.second.placeAt({-1500, 350});
         return t.lingersAfter(onBoth(4));
     },
     1000, 100},
    {"and the wound of a meteor",
     [](Trial& t) {
         Skill meteors = strikeSkill(20);
         meteors.s_con = {true, 60};
         return t.lingersAfter(meteors);
     },
     500, 0},
    {"how many of two gauges does the staggering skill empty",
     [](Trial& t) -> double {
         // Plain units' gauges stand still, so a gauge that reads 0 afterwards was emptied by the
         // skill.
         t.monster.data.s_acp.gauge = t.second.data.s_acp.gauge = 90;
         t.tap(t.hero, onBoth(18));
         t.runAction();
         return (t.monster.data.s_acp.gauge == 0) + (t.second.data.s_acp.gauge == 0);
     },
     2, 1},
    {"how long do units wait for the pet's heal",
     [](Trial& t) { return t.petHolds(PetSkill::Heal); }, 0, 900},
    {"for its poison", [](Trial& t) { return t.petHolds(PetSkill::Poison); }, 0, 900},
    {"for its haste", [](Trial& t) { return t.petHolds(PetSkill::Haste); }, 0, 1400},
};

TEST(LegacyEditions, DifferWhereTheySayTheyDo) {
    combat::BattleClient client;
    for (const Difference& difference : kDifferences) {
        SCOPED_TRACE(difference.question);
        // Both run at once, since they share nothing.
        Trial first(client.game(), kUnitLib);
        // Both scenes hang on the same clock, so this one is also updated while the first is
        // measured. It must idle until its own turn, which it does because its units start with
        // empty gauges that do not fill.
        Trial second(client.game(), kUnitLib2);
        EXPECT_EQ(difference.measure(first), difference.unitLib);
        EXPECT_EQ(difference.measure(second), difference.unitLib2);
    }
}

}  // namespace
}  // namespace brimhold::legacy::battle
