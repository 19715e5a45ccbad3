// What both editions of the turn-based engine do alike.

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/audio/audio.h"
#include "legacy/battle/rules/effects.h"
#include "tests/legacy/battle/test_scenes.h"

namespace brimhold::legacy::battle {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A gauge at this value lets its owner act. The tests set it outright, or one point short of it,
// to choose who goes first.
constexpr double kFull = 180;

// Each test runs once per edition. The scene is built from the client's game, so `client` has to
// stay declared before `scene`, and the two units after both. The scene keeps pointers to its
// units, so `hero` and `monster` stay valid when a test adds more.
class LegacyTurns : public testing::TestWithParam<Edition> {
protected:
    static double hp(const Unit& unit) { return unit.data.s_hp.current; }
    static Group& visualLayer(const Unit& unit) {
        return *unit.view().find("status_visuals")->asGroup();
    }
    static std::size_t visuals(const Unit& unit) { return visualLayer(unit).numChildren(); }

    combat::BattleClient client;
    TurnScene scene{client.game(), GetParam()};
    Unit& hero = scene.add(Side::Player);
    Unit& monster = scene.add(Side::Enemy);
};

// The hero starts full and the monster one point short, both at speed 100. If clocks ran during
// the attack, the monster's 179 would be past 180 by the time it is hit, and its effect would have
// less than 600 left. The blow takes 120 from a thief, where the plain units of the other tests
// lose 100.
TEST_P(LegacyTurns, AnAttackGoesThereAndBackWhileAllClocksStandStill) {
    hero.data.s_acp = {kFull, 100};
    monster.data.s_acp = {kFull - 1, 100};
    monster.data.s_job = Job::Thief;
    monster.afflict(effectWith({}));
    scene.runUntil([&] { return hp(monster) < 1000; });
    EXPECT_EQ(hero.position(), monster.home() + Point(100, 1));
    EXPECT_EQ(hp(monster), 880);
    EXPECT_THAT(scene.shakes, ElementsAre(9));
    EXPECT_EQ(monster.data.s_acp.gauge, kFull - 1);
    EXPECT_EQ(monster.ab.front().left, 600);

    // The monster has kept its gauge, and takes its turn next.
    scene.runUntil([&] { return hp(hero) < 1000; });
    // By the time the monster's blow lands, the hero must have finished its way back.
    EXPECT_EQ(hero.position(), hero.home());
    EXPECT_EQ(hp(hero), 900);
}

// With the only enemy not live there is nobody to strike, so one frame is enough for the turn to
// be over. The spent gauge restarts at 0.01 rather than 0.
TEST_P(LegacyTurns, AFullGaugeWithoutAnOpponentEndsItsTurnAtOnce) {
    monster.live = false;
    hero.data.s_acp.gauge = kFull;
    scene.run(1);
    EXPECT_TRUE(scene.engine.checkStop());
    EXPECT_EQ(hero.data.s_acp.gauge, 0.01);
}

// Every blow takes 100 and is answered. The hero strikes first, so its tenth blow brings the
// monster from 100 to 0 after only nine answers, which leaves the hero 1000 - 900 = 100.
TEST_P(LegacyTurns, CounterattacksGoOnForAsLongAsTheyCostLife) {
    for (Unit* unit : {&hero, &monster}) {
        unit->afflict(effectWith({StatCode::Counter}, 100));
    }
    hero.data.s_acp.gauge = kFull;
    EXPECT_GT(scene.runAction(), 0);
    EXPECT_EQ(hp(hero), 100);
    EXPECT_FALSE(monster.live);
}

// The first attack, made before the effects are there, gives the length of a single blow. With all
// damage cut, the exchange should be that blow and one answer, so longer than one attack but
// shorter than three.
TEST_P(LegacyTurns, ACounterattackThatDoesNothingIsTheLast) {
    hero.data.s_acp.gauge = kFull;
    const int plainAttack = scene.runAction();
    for (Unit* unit : {&hero, &monster}) {
        unit->afflict(effectWith({StatCode::Counter}, 100));
        unit->afflict(effectWith({StatCode::DamageCut}, 100, 2));
    }
    hero.data.s_acp.gauge = kFull;
    const int exchange = scene.runAction();
    EXPECT_GT(exchange, plainAttack);
    EXPECT_LT(exchange, 3 * plainAttack);
    EXPECT_EQ(hp(hero), 1000);
}

// The stun comes after the tap, so the skill stays in the queue and is cast once the stun is over.
// The second hero leaves the side a living member when the caster's life is set to 0.
TEST_P(LegacyTurns, ASkillWaitsForItsStunnedCasterAndIsNeverCastByADeadOne) {
    scene.add(Side::Player);
    scene.tap(hero, strikeSkill());
    hero.faint();
    scene.run(200);
    EXPECT_THAT(scene.casts, IsEmpty());
    EXPECT_GT(scene.runUntil([&] { return !scene.casts.empty(); }), 0);

    // The first cast must have ended and its record must be cleared, or the last check could not
    // tell whether the dead caster cast again.
    scene.runUntil([&] { return scene.engine.checkStop(); });
    scene.casts.clear();
    scene.tap(hero, strikeSkill());
    hero.data.s_hp.current = 0;
    scene.run(260);
    EXPECT_TRUE(scene.engine.checkStop());
    EXPECT_THAT(scene.casts, IsEmpty());
}

// tap() has taught the hero the skill, so clearing `skillU` leaves a queue entry that points to
// nothing the hero knows. It must go within two frames and must not block the queue.
TEST_P(LegacyTurns, AQueuedSkillThatItsCasterHasForgottenIsDropped) {
    scene.tap(hero, strikeSkill());
    hero.data.skillU.clear();
    scene.run(2);
    EXPECT_FALSE(scene.engine.skillQueue(Side::Player));
    EXPECT_THAT(scene.casts, IsEmpty());
}

// The monster loses 100 to the blow, 30 to the lightning and 3 * 7 to the burn, which leaves 849.
// The third special has `s_term` 2, and its 500 must not show up after a single attack. The extra
// 200 frames let the burn run out.
TEST_P(LegacyTurns, SpecialsAddTheirHitAndTheirBurnToOneAction) {
    hero.data.s_att_type = AttackType::Spell;
    hero.data.special = {
        {.s_effect = Special::Look::Lightning, .s_dmg = 30},
        {.s_effect = Special::Look::RingOfFire, .s_con = 100, .s_acp = 50, .s_con_dmg = 7},
        {.s_term = 2, .s_effect = Special::Look::Lightning, .s_dmg = 500}};
    monster.afflict(effectWith({StatCode::Counter}, 10));
    hero.data.s_acp.gauge = kFull;
    scene.runAction();
    EXPECT_EQ(hp(hero), 990) << "the attacker comes home once, and is countered once";
    scene.run(200);
    EXPECT_EQ(hp(monster), 1000 - 100 - 30 - 3 * 7);
}

// A quarter of the blow of 100 comes back, so the hero ends at 975. The raised speed is the point
// here: the reflected hit must not leave the hero away from its home spot.
TEST_P(LegacyTurns, AReflectedBlowLeavesItsAttackerAtHomeAtAnySpeed) {
    scene.engine.skip(2);
    monster.afflict(effectWith({StatCode::Reflect}, 25));
    hero.data.s_acp.gauge = kFull;
    scene.run(60);
    EXPECT_EQ(hp(hero), 975);
    EXPECT_EQ(hero.position(), hero.home());
}

// Life comes in one piece on frame 179, not bit by bit. Mana ends at 63: the 50 at the start,
// three gains of 3, and the 4 of `t_mp`.
TEST_P(LegacyTurns, TimeGivesBackManaAndRegenerates) {
    hero.data.s_hp.current = 500;
    hero.data.t_hp = 20;
    hero.data.t_mp = 4;
    scene.run(178);
    EXPECT_EQ(hp(hero), 500);
    scene.run(1);
    EXPECT_EQ(hp(hero), 520);
    EXPECT_EQ(hero.data.s_mp.current, 50 + 3 * 3 + 4);
}

// Both units carry the same two effects and differ only in the order in which they got them. The
// hero's haste came first, so its gauge still rises by one a frame. The monster was stunned first,
// and its later haste does not help.
TEST_P(LegacyTurns, AStunStopsTheGaugeUnlessAHasteIsOlder) {
    hero.data.s_acp.speed = monster.data.s_acp.speed = 250;
    hero.afflict(petHaste());
    hero.faint();
    monster.faint();
    monster.afflict(petHaste());
    scene.engine.setSpeed(2);
    scene.run(10);
    EXPECT_EQ(hero.data.s_acp.gauge, 10);
    EXPECT_EQ(monster.data.s_acp.gauge, 0);
}

// The poison kills at once, but the body stays visible through frame 77 and is gone by frame 79.
// The effects and their visuals have to be cleared before that. A single entry in `drops` shows
// that the death was handled once.
TEST_P(LegacyTurns, ADeathComesOnceAndTakesTheEffectsAlong) {
    monster.faint();
    monster.afflict(petPoison(1000));
    monster.afflict(effectWith({}));
    monster.data.s_acp.gauge = kFull;
    scene.run(77);
    EXPECT_TRUE(scene.over && monster.view().visible);
    EXPECT_THAT(monster.ab, IsEmpty());
    EXPECT_EQ(visuals(monster), 0U);
    scene.run(2);
    EXPECT_FALSE(monster.view().visible);
    EXPECT_THAT(scene.drops, ElementsAre(&monster));
    EXPECT_EQ(hp(hero), 1000) << "it does not take the turn in which the poison killed it";
}

TEST_P(LegacyTurns, AnEffectTakesItsOwnVisualAlong) {
    // The skill's effect comes first, but its visual after that of the faint.
    Skill fog = strikeSkill(3);
    // Ten frames is short enough for the skill's effect to end while the faint is still on, so the
    // one visual left must be the stars.
    fog.s_con = {true, 10};
    scene.tap(hero, fog);
    scene.runUntil([&] { return !monster.ab.empty(); });
    monster.faint();
    // A handle does not keep its node alive, so it still being set at the end proves that this
    // very node was spared and not just that one visual is left.
    const Handle<Node> stars = visualLayer(monster).child(0);
    scene.runUntil([&] { return visuals(monster) == 2; });
    scene.runUntil([&] { return monster.ab.size() == 1; });
    EXPECT_EQ(visuals(monster), 1U);
    EXPECT_TRUE(stars);
}

// Three hits of 100 on each of two enemies leave both at 700, although the skill asks for five
// targets. It costs 80 mana and the hero has 50, so mana stops at 0 and does not go below.
TEST_P(LegacyTurns, ACastIsPaidForAndHitsEachTarget) {
    Unit& second = scene.add(Side::Enemy);
    Skill flurry = strikeSkill();
    flurry.s_targetnum = 5;
    flurry.s_num = 3;
    flurry.s_mp = 80;
    // The delay restarts on the hero's own copy, which tap() returns, so `flurry` would not show
    // it.
    const Skill& learnt = scene.tap(hero, flurry);
    scene.run(2);
    EXPECT_EQ(hero.data.s_mp.current, 0);
    EXPECT_EQ(learnt.s_delay.current, 0.01);
    EXPECT_FALSE(scene.delay(Side::Player).ready());
    scene.runAction();
    EXPECT_THAT((std::array{hp(monster), hp(second)}), testing::Each(700));
    EXPECT_FALSE(scene.engine.skillQueue(Side::Player));
}

// A stop only holds the queue, and the hero's skill 13 is cast once the stop is lifted. The
// monster was stunned before its tap, so its skill 2 never enters the queue and is not cast later
// either.
TEST_P(LegacyTurns, ASkillWaitsOutAStopButNotAStunAtTheTap) {
    scene.engine.isstop(true);
    scene.tap(hero, strikeSkill());
    monster.faint();
    scene.tap(monster, strikeSkill(2));
    scene.run(100);
    EXPECT_THAT(scene.casts, IsEmpty());
    scene.engine.isstop(false);
    scene.run(600);
    EXPECT_THAT(scene.casts, ElementsAre(13));
    EXPECT_EQ(scene.skillsQueued, 1);

    // The reset empties the queue, so no action begins and runAction() gives -1.
    scene.tap(hero, strikeSkill(2));
    scene.engine.skillWaitReset();
    EXPECT_EQ(scene.runAction(), -1);
}

// Both come due together, and neither may swallow the other: 100 from the attack and 100 from the
// skill leave 800.
TEST_P(LegacyTurns, ACastLandsEvenWhenItsCasterAttacksInTheSameFrame) {
    hero.data.s_acp.gauge = kFull;
    scene.tap(hero, strikeSkill());
    scene.run(300);
    EXPECT_EQ(hp(monster), 800);
    EXPECT_TRUE(scene.engine.checkStop());
}

// Each row spoils one field of a working skill. An action that began must still end, or the battle
// would hang. The last two rows only spoil the picture, so the damage of 100 has to land all the
// same.
TEST_P(LegacyTurns, AnOddSkillEndsItsAction) {
    const struct {
        const char* name;
        void (*spoil)(Skill&);
        double damage;
    } kCases[] = {
        {"neither damage nor duration", [](Skill& skill) { skill.s_dmg = 0; }, 0},
        {"no targets", [](Skill& skill) { skill.s_targetnum = 0; }, 0},
        {"no frames", [](Skill& skill) { skill.s_skill_img = 16; }, 100},
        {"no frame to strike at", [](Skill& skill) { skill.s_skill_img = 1; }, 100},
    };
    for (const auto& row : kCases) {
        Skill skill = strikeSkill(2);
        row.spoil(skill);
        monster.data.s_hp.current = 1000;
        scene.tap(hero, skill);
        EXPECT_GT(scene.runAction(), 0) << row.name;
        EXPECT_EQ(hp(monster), 1000 - row.damage) << row.name;
    }
}

TEST_P(LegacyTurns, ALateStrikeSoundsOnEveryTargetAndAnInstantOneOnTheLast) {
    scene.add(Side::Enemy);
    Scope listening(client.engine().clock);
    int sounds = 0;
    client.game().audio.onEffect.connect(listening, [&](const auto&) { ++sounds; });
    // The one that lasts has no sound for its hits, only one as it is applied.
    constexpr int kLasting = 7;
    // With two targets, skill 13 sounds once for each, while 25 and the lasting one sound once in
    // all.
    for (const auto& [number, expected] : {std::pair{13, 2}, {25, 1}, {kLasting, 1}}) {
        Skill skill = strikeSkill(number);
        skill.s_con = {number == kLasting, 60};
        skill.s_targetnum = 2;
        sounds = 0;
        scene.tap(hero, skill);
        scene.runAction();
        EXPECT_EQ(sounds, expected) << number;
    }
}

// One number holds all the choices: the skill, whether it lasts, and the speed. Variant 7, for
// instance, is skill 7 / 4 + 1 = 2, lasting since 7 is odd, and with skip(2) since 7 % 4 = 3.
// Nodes and timers are counted after one frame, and each variant must return to those counts.
TEST_P(LegacyTurns, EverySkillStrikesOnceAndLeavesNothingBehind) {
    scene.run(1);
    const std::size_t drawn = scene.drawn();
    const std::size_t timers = client.engine().clock.pending();
    for (int variant = 0; variant < 4 * 28; ++variant) {
        Skill skill = strikeSkill(variant / 4 + 1);
        skill.s_con = {.applies = variant % 2 == 1, .duration = 60};
        scene.engine.skip(variant % 4 < 2 ? 0 : 2);
        SCOPED_TRACE(fmt::format("skill {}, variant {}", skill.s_skill, variant % 4));
        monster.data.s_hp.current = 1000;
        hero.data.skillU.clear();
        scene.tap(hero, skill);
        ASSERT_GT(scene.runAction(), 0);
        // The action is over before the effect of 60 is, so these frames let it end and take its
        // visual along before the counting.
        scene.run(200);
        EXPECT_EQ(hp(monster), 900);
        EXPECT_EQ(scene.drawn(), drawn);
        EXPECT_EQ(client.engine().clock.pending(), timers);
    }
    EXPECT_THAT(client.engine().missing.entries(), IsEmpty());
}

TEST_P(LegacyTurns, ThePetServesAWholeSide) {
    Unit& ally = scene.add(Side::Player);
    hero.data.s_hp.current = 100;
    PetCombatant& pet = scene.addPet(PetSkill::Heal, 25.5, 100);
    // An empty gauge needs 180 frames at speed 100, and the heal lands about 22 later. The life
    // goes from 100 to 125.5, so fractions are kept. The ally is already at its full 1000 and
    // stays there.
    EXPECT_NEAR(scene.runUntil([&] { return hp(hero) == 125.5; }), 180 + 22, 2);
    EXPECT_EQ(hp(ally), 1000);

    // The gauge is filled by hand and the speed set to 0, so the pet acts exactly once for each
    // call.
    const auto cast = [&](PetSkill skill) {
        scene.run(100);
        pet.data.p_type = skill;
        pet.data.s_acp = {kFull, 0};
        scene.run(30);
    };
    cast(PetSkill::Poison);
    cast(PetSkill::Haste);
    EXPECT_EQ(ally.ab.size(), 1U);
    ally.data.s_mp.current = -100;
    cast(PetSkill::Mana);
    // Mana also comes back with time, hence the tolerance.
    EXPECT_NEAR(ally.data.s_mp.current, 30, 5);
    scene.run(100);
    EXPECT_EQ(hp(monster), 950);
}

// The first round gives the pet no skill, the second a heal with no living hero to receive it. In
// both, the pet's turn must end and not hold up the engine.
TEST_P(LegacyTurns, APetWithNothingToDoLetsTheBattleGoOn) {
    PetCombatant& pet = scene.addPet(PetSkill::None, 10);
    for (const PetSkill skill : {PetSkill::None, PetSkill::Heal}) {
        hero.live = skill == PetSkill::None;
        pet.data = {.p_type = skill, .s_acp = {kFull, 0}};
        scene.run(60);
        EXPECT_TRUE(scene.engine.checkStop());
    }
}

INSTANTIATE_TEST_SUITE_P(Editions, LegacyTurns, testing::Values(kUnitLib, kUnitLib2));

}  // namespace
}  // namespace brimhold::legacy::battle
