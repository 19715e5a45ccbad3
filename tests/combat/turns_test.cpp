// The frame step, the turn queue, basic attacks and death, on a running engine.

#include "combat/units/placement.h"
#include "tests/combat/battle_fixture.h"

namespace brimhold::combat {
namespace {

using testing::ElementsAre;
using TurnsTest = BattleFixture;

// The frame counts sit on either side of a tick. At 1.4 a frame, 42 frames make 58.8 and 43 make
// 60.2, and the mana arrives between the two. The calls add up to 42 + 1 + 170 + 1 = 214 frames,
// which puts the sudden death stack at 599.2.
TEST_F(TurnsTest, ClocksKeepTheirPace) {
    Unit& hero = add(Side::Player);
    add(Side::Enemy);
    battle().suddendeath_stack = 0;
    hero.data.s_mp.current = 0;
    hero.data.s_hp.current = 500;
    hero.data.t_hp = 25;
    hero.addEffect(lasting({}, 0, skill_image::kHealReversal));

    battle().run(42);
    EXPECT_EQ(hero.data.s_mp.current, 0);
    battle().run(1);
    EXPECT_EQ(hero.data.s_mp.current, 3);
    battle().run(170);
    EXPECT_EQ(hp(hero), 500);
    battle().run(1);
    EXPECT_EQ(hp(hero), 525) << "regeneration is never reversed";
    EXPECT_NEAR(*battle().suddendeath_stack, 2 * 214 * 1.4, 1e-6);

    // Speed 100 fills the gauge by 1.4 a frame, so 128 frames add 179.2 and 129 add 180.6. Only
    // the last frame puts unit 1 into the queue.
    hero.data.s_acp.speed = 100;
    battle().run(128);
    EXPECT_TRUE(engine().turns.wait().empty());
    battle().run(1);
    EXPECT_THAT(engine().turns.wait(), ElementsAre(1));
}

// Numbers are given by side: the players are 1 and 2, the enemies 100 and 200. Two units get a
// turn, so the second has to wait in the queue through the whole action of the first.
TEST_F(TurnsTest, UnitsActInTurnWhileTheOthersStandStill) {
    Unit& before = add(Side::Player);
    Unit& actor = add(Side::Player);
    Unit& after = add(Side::Enemy);
    Unit& next = add(Side::Enemy);
    before.data.s_acp.speed = after.data.s_acp.speed = actor.data.s_acp.speed = 100;
    giveTurn(actor);
    giveTurn(next);
    battle().run(2);
    ASSERT_EQ(attacking(), actor.num);

    // A stun that comes while a unit waits does not cost it the turn.
    next.addEffect(lasting({StatCode::Stun}));
    battle().run(20);
    // Two frames at 1.4 make 2.8, and the 20 frames run during the action add nothing. The actor
    // has one frame's gain on top of a remainder of 0.01.
    EXPECT_DOUBLE_EQ(before.data.s_acp.gauge, 2.8);
    EXPECT_DOUBLE_EQ(after.data.s_acp.gauge, 2.8);
    EXPECT_DOUBLE_EQ(actor.data.s_acp.gauge, 0.01 + 1.4);

    ASSERT_TRUE(battle().runUntil([&] { return hp(after) < 1000; }));
    EXPECT_EQ(actor.position(), after.home + Point(100, 1));
    // The actor's action is still running here, so this call only sees it to its end. The next
    // call covers the stunned enemy's action, which takes 100 from the first player.
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(actor.position(), actor.home);
    EXPECT_EQ(hp(before), 1000);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(before), 900);
    EXPECT_EQ(hp(after), 900);
}

// Seventy attacks go through the seven types ten times each. A million hit points keep the monster
// alive throughout, so an action can't end early through its death.
TEST_F(TurnsTest, EveryAttackTypeEndsWhetherItHitsMissesOrIsBlocked) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    monster.data.s_dodge = 400;
    monster.data.s_hp = {1e6, 1e6};
    monster.addEffect(lasting({StatCode::Block}, 40));
    engine().skip(SpeedMode::Tenfold);
    for (int attack = 0; attack < 70; ++attack) {
        hero.data.s_att_type = attack % 7;
        giveTurn(hero);
        ASSERT_TRUE(battle().runAction());
        ASSERT_EQ(hero.position(), hero.home);
    }
    // Dodge and block each let 0.6 of the blows through, so 7000 points of damage shrink to about
    // 2520. Hits are a matter of chance, hence the margin of 1200, or twelve blows.
    EXPECT_NEAR(engine().totalDmg, 70 * 100 * 0.6 * 0.6, 1200);
}

// Both sides counter at 100, yet the first exchange stops after one blow each: 100 to the monster
// and 50 back to the hero. The hero does not answer the counterattack.
TEST_F(TurnsTest, ACounterattackIsPartOfTheActionAndNeverEndless) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    hero.data.s_counter = monster.data.s_counter = 100;
    giveTurn(hero);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(monster), 900);
    EXPECT_EQ(hp(hero), 950);

    // With every blow blocked as well, the only demand is that the action ends within the frame
    // limit of runAction().
    for (Unit* unit : {&hero, &monster}) {
        unit->counter = 50;
        unit->addEffect(lasting({StatCode::Block}, 100));
    }
    giveTurn(hero);
    EXPECT_TRUE(battle().runAction());
}

TEST_F(TurnsTest, ABlowAtATargetThatHasJustDiedStillEnds) {
    Unit& hero = add(Side::Player);
    Unit& victim = add(Side::Enemy);
    Unit& second = add(Side::Enemy);
    Unit& third = add(Side::Enemy);

    // During the swing: the blow is lost.
    giveTurn(hero);
    // Standing at this point before the victim marks the swing. The 5000 points far exceed the
    // victim's 1000, so it dies with the blow already on its way.
    ASSERT_TRUE(battle().runUntil([&] { return hero.position() == victim.home + Point(100, 1); }));
    victim.setStat({.p = 5000});
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(second), 1000);

    // Before the swing: the next enemy takes it.
    giveTurn(hero);
    // The first victim is dead by now, so the second enemy is next in line. Its death after three
    // frames leaves the third to lose the 100 points.
    battle().run(3);
    second.setStat({.p = 5000});
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(third), 900);
}

TEST_F(TurnsTest, DeathLeavesTheQueueDropsLootAndChecksTheEnd) {
    add(Side::Player);
    Unit& rich = add(Side::Enemy, {.data = plainStats(), .drop_gold = 250});
    Unit& other = add(Side::Enemy);
    // The unit is put in the queue by hand, so that its death has something to remove.
    engine().turns.insertWait(rich.num);
    std::vector<std::string> sounds;
    client.engine().audio.onEffect.connect(
        engine().scope(), [&](const auto& file) { sounds.push_back(file.stem()); });

    rich.setStat({.p = 5000});
    // The second blow falls on a dead unit and must change nothing: the damage shown stays 5000,
    // and there is one drop and one end check.
    rich.setStat({.p = 5000});
    EXPECT_EQ(battle().shownDamage, 5000);
    EXPECT_TRUE(engine().turns.wait().empty());
    EXPECT_THAT(battle().drops, ElementsAre(100));
    EXPECT_EQ(battle().endChecks, 1);
    battle().run(120);
    EXPECT_FALSE(rich.view().visible);
    EXPECT_EQ(sounds.size(), 11U) << "the cry and ten coins";

    // Outside the fight, hit points set below zero still kill the unit at its next updateStat(),
    // but the end check is not called again and its count stays at 1.
    engine().phase = Phase::Regrouping;
    other.data.s_hp.current = -5;
    other.updateStat();
    EXPECT_FALSE(other.live);
    EXPECT_EQ(battle().endChecks, 1);

    start(BattleType::HeroTower);
    add(Side::Enemy).setStat({.p = 5000});
    EXPECT_TRUE(battle().drops.empty());
}

TEST_F(TurnsTest, TheWorldBossEnragesOnceWhenItsTimeIsUp) {
    start(BattleType::WorldBoss);
    add(Side::Player);
    Unit& boss = add(Side::Enemy, {.data = plainStats(), .statType = StatType::Dragon});
    boss.data.s_def = 50;
    battle().run(2);
    EXPECT_FALSE(engine().crazyMode);
    // Sets the time to zero instead of waiting for it to run out. The five frames that follow give
    // the rage several chances to come again, and a single entry in ab shows that it came once.
    // Defence goes from 50 to 250, five times its value.
    engine().crazyTime = 0;
    battle().run(5);
    EXPECT_EQ(boss.ab.size(), 1U);
    EXPECT_EQ(boss.now.dmgMax, 500);
    EXPECT_EQ(boss.now.def, 250);
}

TEST_F(TurnsTest, AUnitWithGapsInItsDataFightsAllTheSame) {
    CombatStats odd = plainStats();
    odd.s_img = "../nobody";
    odd.s_image_num = 3;
    odd.action_grp = 999;
    odd.s_job = static_cast<Job>(9);
    odd.s_mp = {0, 0};
    // Neither the 0 nor the 999 gives up its slot: the list keeps three entries, and the one
    // usable special stays at index 2. Closing the gaps would move it among the first two, which
    // do fire.
    odd.special = {0, 999, 1};
    Unit& hero = add(Side::Player, {.data = odd});
    Unit& monster = add(Side::Enemy);
    ASSERT_EQ(hero.specialAttack.size(), 3U);
    EXPECT_NE(hero.specialAttack[2].skill.s_skill, 0);

    // The sound special stays the third, and so is never tried.
    hero.specialAttack[2] = {damageSkill(), SpecialTrigger::OnAttack, 100};
    giveTurn(hero);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(monster), 900);
}

TEST_F(TurnsTest, OnlyTheFirstTwoSpecialsFireEachOnItsTrigger) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    // Damages of 1, 2 and 4 give each combination of specials its own sum. The hero's attack costs
    // the monster 100 + 1, leaving 899, and being hit sets off the second for 2 more, leaving 897.
    // The third would show as a further 4.
    const auto special = [](SpecialTrigger trigger, double percent) {
        AccessorySpecial result{damageSkill(), trigger, 100};
        result.skill.s_dmg = percent;
        return result;
    };
    hero.specialAttack = {special(SpecialTrigger::OnAttack, 1), special(SpecialTrigger::OnHit, 2),
                          special(SpecialTrigger::OnAttack, 4)};
    giveTurn(hero);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(monster), 899);
    giveTurn(monster);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(monster), 897);
}

TEST_F(TurnsTest, HeavierBlowsShakeTheFieldHarder) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    // The record is cleared first, so the list holds the shakes of one action. A combo gives two,
    // the second stronger than the first. The critical chance then brings 18 and 24 down to 12 and
    // 16.
    const auto shakes = [&] {
        battle().shakes.clear();
        giveTurn(hero);
        EXPECT_TRUE(battle().runAction());
        return battle().shakes;
    };
    EXPECT_THAT(shakes(), ElementsAre());
    hero.data.s_job = Job::Warrior;
    monster.data.s_job = Job::Thief;
    EXPECT_THAT(shakes(), ElementsAre(6.75));
    hero.combo = true;
    EXPECT_THAT(shakes(), ElementsAre(18, 24));
    hero.addEffect(lasting({StatCode::CriticalChance}, 101));
    EXPECT_THAT(shakes(), ElementsAre(12, 16));
}

// The row of ones for M_T_7 has no effect on its place, while the wolf takes its values from the
// table. A name found in neither gets a default place.
TEST(Placement, BuiltInShadowsHoldOverTheTable) {
    const std::vector<ShadowSpec> table{{"M_T_7", 1, 1, 1, 1, 1, 1}, {"wolf", 1, 2, 3, 4, 0.5, 1}};
    EXPECT_EQ(shadowPlace("M_T_7", Side::Enemy, table).at, Point(2, 40));
    EXPECT_EQ(shadowPlace("wolf", Side::Player, table).at, Point(11, 72));
    EXPECT_EQ(shadowPlace("wolf", Side::Enemy, table).scale.x, 3.5F);
    EXPECT_EQ(shadowPlace("other", Side::Enemy, table).at, Point(-5, 70));
}

// The pool holds two, so the third particle is never taken in. Two steps at a power of 2 carry the
// first to x = 4, while alphaNc keeps the second from fading. The third step ends the second,
// whose live is 3, and leaves the first, whose live is 4.
TEST(Particles, FlyFallFadeAndEnd) {
    ParticleGroup group(Random(1), 2);
    group.emit({.angle = 0, .pw = 2, .live = 4, .gr = 0.5});
    group.emit({.live = 3, .alphaNc = true});
    group.emit({.live = 100});
    group.step();
    group.step();
    ASSERT_EQ(group.particles().size(), 2U) << "a full pool drops what is emitted";
    EXPECT_EQ(group.particles()[0].look.at, Point(4, 2.5));
    EXPECT_EQ(group.particles()[0].look.alpha, 0.75);
    EXPECT_EQ(group.particles()[1].look.alpha, 1);
    group.step();
    EXPECT_EQ(group.particles().size(), 1U);
}

}  // namespace
}  // namespace brimhold::combat
