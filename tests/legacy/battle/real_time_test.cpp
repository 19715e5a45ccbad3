/*
 * Checks the engine in which units walk and strike in real time, mostly by counting frames. The
 * fixture puts one hero at (700, 300); a test adds giants that stand still, sets gauges by hand
 * and steps the scene until something happens. Plain gauges do not fill by themselves, so a blow
 * falls only after a test has filled one. Some tests call hit or checkSkill directly, to see one
 * effect without the walk and the swing before it.
 */
#include <gmock/gmock.h>

#include "tests/legacy/battle/test_scenes.h"

namespace brimhold::legacy::battle {
namespace {

using testing::ElementsAre;

constexpr double kFull = 300;

class LegacyRealTime : public testing::Test {
protected:
    // Gives -1 if no wound comes within 600 frames, which is why callers ask for more than 0.
    int framesUntilHurt(const RealTimeUnit& unit) {
        const double before = unit.data.s_hp.current;
        return scene.runUntil([&] { return unit.data.s_hp.current < before; }, 600);
    }
    // It does not walk, whomever it has in mind.
    RealTimeUnit& addGiant(Point at) {
        RealTimeUnit& giant = scene.add(Side::Enemy, at);
        giant.target = &hero;
        giant.attacking = giant.isStop = true;
        return giant;
    }

    // The order matters: the scene is built from the client's game, and the hero is added to the
    // scene.
    combat::BattleClient client;
    BrawlScene scene{client.game()};
    RealTimeUnit& hero = scene.add(Side::Player, {700, 300});
};

TEST_F(LegacyRealTime, AUnitWalksUpToTheLeftmostEnemyUntilItIsInReach) {
    scene.run(10);
    EXPECT_EQ(hero.position(), Point(700, 300));

    addGiant({600, 300});
    RealTimeUnit& far = addGiant({301, 300});
    // The hero passes by the nearer giant at 600 and stops 185 short of the one at 301. That is
    // 214 to the left, about two a frame.
    EXPECT_EQ(scene.runUntil([&] { return hero.attacking; }), 108);
    EXPECT_EQ(hero.target, &far);
    EXPECT_EQ(hero.position(), Point(301 + 185, 300));
    EXPECT_FALSE(far.view().find("bars")->visible);
}

TEST_F(LegacyRealTime, TheBlowFallsByTheArtAndTheJob) {
    RealTimeUnit& giant = addGiant({600, 300});
    const auto framesOfABlow = [&] {
        // Sixty frames let the last swing end, or the first walk, before the gauge is filled. The
        // count then holds the swing alone.
        scene.run(60);
        hero.data.s_acp.gauge = kFull;
        return framesUntilHurt(giant);
    };
    const int melee = framesOfABlow();
    EXPECT_NEAR(melee, 22, 1);
    EXPECT_EQ(hero.data.s_acp.gauge, 0);
    hero.data.s_job = Job::Cleric;
    EXPECT_EQ(framesOfABlow(), melee + 18);
    hero.data.s_job = Job::Thief;
    hero.data.s_image_num = 16;
    EXPECT_EQ(framesOfABlow(), 15 * 4 + 2);

    EXPECT_TRUE(scene.shakes.empty());
    // The hero's own blows shook nothing; a blow of the giant on the hero does.
    hero.hit(-1, giant);
    EXPECT_THAT(scene.shakes, ElementsAre(10));
}

TEST_F(LegacyRealTime, AFigureWithFewPosesHoldsItsLastOneWhileItStrikes) {
    UnitData record = plainUnit();
    record.s_image_num = 13;
    RealTimeUnit& striker = scene.add(Side::Player, {700, 400}, record);
    RealTimeUnit& giant = addGiant({600, 300});
    striker.data.s_acp.gauge = kFull;
    const auto isGone = [&] {
        return std::ranges::none_of(striker.body().figure().children(),
                                    [](const Handle<Node>& pose) { return pose->visible; });
    };
    // Here -1 is the wanted answer: in ninety frames there was none without a visible pose. The
    // next line makes sure that a blow fell in that time.
    EXPECT_EQ(scene.runUntil(isGone, 90), -1);
    EXPECT_LT(giant.data.s_hp.current, 1000);
}

TEST_F(LegacyRealTime, AUnitWhoseTargetFallsInMidSwingGoesOnToTheNext) {
    RealTimeUnit& first = addGiant({600, 300});
    RealTimeUnit& next = addGiant({650, 300});
    hero.data.s_acp.gauge = kFull;
    scene.runUntil([&] { return hero.isMotion; });
    const std::size_t drawn = scene.drawn();
    first.hit(-1000, hero);
    EXPECT_GE(scene.drawn(), drawn + 45);
    // The gauge is not filled again, so this wound comes from the one filled before the first
    // giant fell.
    EXPECT_GT(framesUntilHurt(next), 0);
    scene.run(60);
    EXPECT_FALSE(first.view().visible);
}

TEST_F(LegacyRealTime, AFaintHoldsTheGaugeAndOnlyAnOverfullOneRegenerates) {
    hero.data.s_acp = {kFull - 2, 100};
    hero.data.s_hp.current = 500;
    hero.data.t_hp = 10;
    hero.faint();
    // The gauge stays at 298 for 121 frames despite its speed of 100. Life is still 500 after the
    // next frame, and the three after that add 30.
    scene.run(121);
    EXPECT_EQ(hero.data.s_acp.gauge, kFull - 2);
    scene.run(1);
    EXPECT_TRUE(hero.ab.empty());
    EXPECT_EQ(hero.data.s_hp.current, 500);
    scene.run(3);
    EXPECT_EQ(hero.data.s_hp.current, 530);
    EXPECT_EQ(hero.data.s_mp.current, 50 + 6 * 2);
}

TEST_F(LegacyRealTime, AUnitThatATickKillsNeitherRegeneratesNorWalks) {
    addGiant({100, 300});
    // Without the tick the hero would do both: the gauge is overfull, and an enemy stands far off.
    // The tick of 1000 takes exactly its full life.
    hero.data.s_acp.gauge = kFull + 1;
    hero.data.t_hp = 10;
    hero.afflict({.image = 5, .s_hpDot = 1000});
    scene.run(1);
    EXPECT_FALSE(hero.live);
    EXPECT_EQ(hero.data.s_hp.current, 0);
    EXPECT_EQ(hero.position(), Point(700, 300));
}

TEST_F(LegacyRealTime, OnlyABasicAttackLeavesASlash) {
    RealTimeUnit& giant = addGiant({600, 300});
    const auto marksOf = [&](BlowKind kind) {
        const std::size_t before = giant.view().numChildren();
        giant.hit(-1, hero, kind);
        return giant.view().numChildren() - before;
    };
    // Other marks may come with either kind of blow, so only the difference of one is the slash.
    EXPECT_EQ(marksOf(BlowKind::Normal), marksOf(BlowKind::Skill) + 1);
}

TEST_F(LegacyRealTime, ASkillIsChosenAndAimedButDoesNothing) {
    RealTimeUnit& giant = addGiant({600, 300});
    hero.data.skillU = {strikeSkill()};
    // A single try may well choose nothing, so there are many.
    for (int tries = 0; tries < 200; ++tries) {
        hero.checkSkill();
    }
    // What it learns later does not change its choice.
    hero.data.skillU = {strikeSkill(2)};
    ASSERT_TRUE(hero.skillWait);
    EXPECT_EQ(hero.skillWait->s_skill, 13);
    EXPECT_TRUE(hero.useSkill(*hero.skillWait).empty());
    hero.data.s_acp.gauge = kFull;
    scene.runUntil([&] { return hero.isMotion; });
    EXPECT_THAT(hero.useSkill(*hero.skillWait), ElementsAre(&giant));
    scene.run(100);
    // Only the plain blow of 100 has fallen. The skill would have dealt damage of its own and
    // started its delay.
    EXPECT_EQ(giant.data.s_hp.current, 900);
    EXPECT_TRUE(hero.data.skillU.front().s_delay.ready());
}

}  // namespace
}  // namespace brimhold::legacy::battle
