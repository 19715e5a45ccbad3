// The pieces that a unit is drawn with.
#include <gmock/gmock.h>

#include "combat/particles.h"
#include "core/storage/data_folder.h"
#include "proto/looks/battle_texts.h"
#include "proto/rules/casts.h"
#include "shell/toolkit/resources.h"
#include "tests/proto/field_test.h"

namespace brimhold::proto {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// Checks what a unit is drawn with: sprite, bar, icons, portrait, buffs, numbers, ball, balloon
// and slash. Most tests pass time by hand, either by updating one piece directly or by stepping
// the field, and then compare positions, sizes and alpha with worked values. The units of time
// differ between pieces: some updates take milliseconds and others count frames. Pieces are made
// on the fixture's layer, or come with the units that a test adds to the field.
class Looks : public FieldTest {
protected:
    Workshop& workshop() { return field->ground().workshop; }
};

TEST_F(Looks, AnAttackHoldsItsFirstFrameForTheFirstEntryAndADeathFadesOnce) {
    // Frame 5 lasts for the first entry, 20. Each later frame n takes entry n counted from one: 10
    // for frame 6, 25 for frame 7, 10 for frame 8. The entries of 99 belong to frames that this
    // attack skips, so using one would stretch the string.
    const ActionFrames attack{
        .startFrame = 5, .endFrame = 8, .speedFrame = {20, 99, 99, 99, 99, 10, 25, 10}};
    const auto sprite = layer->add<UnitSprite>(workshop(), "P_W1", 13, ActionGroup{attack});
    std::string frames;
    sprite->attack({.onEnd = [&] { sprite->idle(); }});
    // The frame is read before each step of 10, at 0, 10, 20 and so on. Frame 7 runs from 30 to 55
    // and is read three times. The attack ends at 65, and onEnd starts the idle frames for the
    // last two readings.
    for (int i = 0; i < 9; ++i) {
        frames += std::to_string(sprite->frame());
        sprite->update(Step(10));
    }
    EXPECT_EQ(frames, "556777811");

    int ends = 0;
    sprite->dead({.onEnd = [&] { ++ends; }});
    sprite->update(Step(500));
    EXPECT_EQ(sprite->alpha, 0.5);
    // The fade is half done after 500 ms and is over after the first of these five steps. The
    // others show that a finished death neither calls onEnd again nor moves alpha below 0.
    for (int i = 0; i < 5; ++i) {
        sprite->update(Step(500));
    }
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(sprite->alpha, 0);
}

TEST_F(Looks, TheTrailFollowsALossSlowlyAndAHealAtOnce) {
    const auto bar = layer->add<StatusBar>(workshop(), Job::Warrior, 3);
    const auto trailAfter = [&](double hp, double frames) {
        bar->setRatio(hp, 1, 1);
        bar->update(frames);
        return bar->find("trail")->width();
    };
    // The full width is 68. One frame takes off 2 percent of it, 1.36, and the trail comes to rest
    // at half, 34. A ratio of 1.5 counts as full and is reached in an update of 0 frames, since
    // gains are not followed slowly.
    EXPECT_FLOAT_EQ(trailAfter(0.5, 1), 66.64);
    EXPECT_FLOAT_EQ(trailAfter(0.5, 60), 34);
    EXPECT_FLOAT_EQ(trailAfter(1.5, 0), 68);
}

TEST_F(Looks, ManyIconsShrinkIntoRowsAndTheOneThatGoesIsTheOneThatEnded) {
    Unit& hero = field->addHero(plainStats(), 1, kSpotsOfFour[0]);
    field->addMonster({plainStats()}, kSpotsOfFour[0]);
    const Skill brief{.skill_img = 7, .con = 1};
    const Skill lasting{.skill_img = 1, .con = 100};
    const auto icon = [&](int index) {
        return hero.view().find("effect_" + std::to_string(index));
    };
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            field->step(Step(kFrameUnit));
        }
    };
    // The list holds addresses because an effect keeps a pointer to its skill. Copies in the list
    // would be gone by the time the field is stepped.
    for (const Skill* skill : {&brief, &brief, &brief, &brief, &brief, &brief, &brief, &lasting}) {
        gettingSpellEffect(hero, *skill);
    }
    run(1);
    // Icons are numbered from 1 and stand 20 apart, seven to a row: from x = -41 the seventh is at
    // -41 + 6 * 20 = 79. The eighth starts a new row, 20 higher.
    EXPECT_EQ(icon(7)->position(), Point(79, -26));
    EXPECT_EQ(icon(8)->position(), Point(-41, -46));

    run(2);
    for (int i = 0; i < 7; ++i) {
        gettingSpellEffect(hero, brief);
    }
    // The first seven brief effects are now 51 frames old and the second seven 48, so the two
    // groups are looked at with different ages.
    run(48);
    EXPECT_FALSE(icon(15));
    // An assertion that stops the test, because the next lines dereference the icon.
    ASSERT_TRUE(icon(8));
    EXPECT_EQ(icon(8)->position(), Point(-35, -33));
    EXPECT_EQ(icon(8)->asGroup()->find("cover")->size(), Size(30, 15));
}

TEST_F(Looks, ThePortraitIsFoundUnderEitherCase) {
    const auto portrait = [&](int slot) {
        field->addHero(plainStats(), slot, kSpotsOfFour[0]);
        return dynamic_cast<Image&>(*layer->find("portrait")).texture();
    };
    const Resources& resources = game().resources;
    EXPECT_EQ(portrait(1), resources.serverPicture("S_P_W1.png"));
    // The first portrait was looked up before this file existed. From here on there is a picture
    // under each spelling, and the second lookup must prefer the small s.
    std::filesystem::copy(resources.serverPictureFile("S_P_M1.png"),
                          game().folder.temporary() / "s_P_W1.png");
    EXPECT_EQ(portrait(2), resources.serverPicture("s_P_W1.png"));
}

TEST_F(Looks, APairOrbitsThroughBothLayersAndAnEmitterBurstsInItsTime) {
    const BuffLayers layers{layer->addGroup(), layer->addGroup()};
    const auto pair = getBuff(workshop(), 44, layers, buffVisualPreset(1));
    // The reference stays good while the pair turns, because the node changes its parent and is
    // not made anew. At frame 30 it is in front at 0.6 of its 96 pixels, and at frame 90 behind at
    // 0.2.
    const Node& first = layers.front->child(0);
    pair->update(30);
    EXPECT_NEAR(first.y, 25, 0.1);
    EXPECT_NEAR(first.width(), 96 * 0.6, 0.1);
    pair->update(60);
    EXPECT_EQ(first.parent(), layers.back.get());
    EXPECT_NEAR(first.width(), 96 * 0.2, 0.1);
    // The pair has to go first, or its own nodes would be counted in the check for presets that
    // draw nothing.
    pair->remove();

    for (const int none : {0, 8}) {
        getBuff(workshop(), 44, layers, buffVisualPreset(none))->update(100);
    }
    EXPECT_EQ(layers.front->numChildren() + layers.back->numChildren(), 0);

    const auto emitter = getBuff(workshop(), 7, layers, buffVisualPreset(4));
    const auto& particles =
        dynamic_cast<combat::ParticleGroup&>(layers.front->child(0)).particles();
    // Nothing comes out up to frame 39, and frame 40 brings five particles at once. They then rise
    // by half a pixel a frame, 5 in 10 frames.
    emitter->update(39);
    EXPECT_THAT(particles, SizeIs(0));
    emitter->update(1);
    ASSERT_THAT(particles, SizeIs(5));
    const float y = particles.front().look.at.y;
    emitter->update(10);
    EXPECT_NEAR(particles.front().look.at.y, y - 5, 0.01);

    EXPECT_EQ(buffImageOf({.skill_img = 3, .stat_idx{StatCode::Stun, StatCode::Silence}}), 36);
}

TEST_F(Looks, NumbersThatComeTogetherAreSpreadAndAllRiseAndGo) {
    Unit& hero = field->addHero(plainStats(), 1, kSpotsOfFour[0]);
    Group& numbers = *field->ground().texts;
    const auto offsetOf = [&](int i) { return numbers.child(i).position() - hero.place(); };
    float farthest = 0;
    for (int i = 0; i < 10; ++i) {
        hero.showAmount(Change::HpLoss, 5);
        const float distance = std::max(std::abs(offsetOf(i).x), std::abs(offsetOf(i).y));
        // The distance is the larger of the two offsets. The first number lands within about 1 of
        // the unit, and each later one may lie up to 30 farther out. The check after the loop
        // makes sure that the numbers really use this room and do not pile up.
        EXPECT_LE(distance, 1.01 + 30 * i);
        farthest = std::max(farthest, distance);
    }
    EXPECT_GT(farthest, 31);

    const float y = offsetOf(0).y;
    field->step(Step(100 * kFrameUnit));
    EXPECT_NEAR(offsetOf(0).y, y - 50, 0.01);
    // Completes 2000 ms since the numbers appeared, counting the 100 frames already stepped, in
    // which they rose by 50.
    field->step(Step(2000 - 100 * kFrameUnit));
    EXPECT_EQ(numbers.numChildren(), 0);
}

TEST_F(Looks, TheBallWaitsCrossesIntoItsTargetsRowAndIsDoneAfterItsDelay) {
    Unit& hero = field->addHero(plainStats(), 1, kSpotsOfFour[1]);
    Unit& monster = field->addMonster({plainStats()}, kSpotsOfFour[2]);
    // The ball is already in the layer before the shot, and it is hidden afterwards, not removed,
    // so this reference holds to the end.
    const Node& ball = *layer->find("magic_ball");
    Millis now = 0;
    std::vector<Millis> calls;
    const auto note = [&] { calls.push_back(now); };
    const auto runUntil = [&](Millis time) {
        while (now < time) {
            // The time moves on before the step, so a call is noted with the time at which its
            // step ends.
            now += 100;
            field->step(Step(100));
        }
    };
    field->ground().magicball_function({.target = &monster,
                                        .shooter = &hero,
                                        .onHit = note,
                                        .startDelay = 300,
                                        .onDone = note,
                                        .afterDelay = 200});
    // The ball waits for 300 ms and has covered a quarter of the way 100 ms later. At that pace it
    // crosses in 400 ms, which puts the hit at 700.
    runUntil(400);
    EXPECT_EQ(ball.position(), hero.place() + (monster.place() - hero.place()) * 0.25F);
    EXPECT_EQ(ball.parent(), hero.originalGroup.get());
    runUntil(600);
    EXPECT_EQ(ball.parent(), monster.originalGroup.get());
    runUntil(2000);
    EXPECT_THAT(calls, ElementsAre(700, 800));
    EXPECT_FALSE(ball.visible);
}

TEST_F(Looks, MarksAndFlashesWaitDriftAndFade) {
    const auto balloon = layer->add<SpeechBalloon>(game());
    balloon->show(700, {0, -20}, "Ha!");
    balloon->update(350);
    balloon->update(100);
    // At 450 of its 700 ms the balloon has made half of its drift, -10 of -20, and has lost half
    // its alpha.
    EXPECT_EQ(balloon->position(), Point(0, -10));
    EXPECT_EQ(balloon->alpha, 0.5);
    balloon->update(250);
    EXPECT_EQ(balloon->alpha, 0);

    WeaponSlash slash(workshop(), *layer, AttackType::Gun);
    slash.play(150, 300);
    std::vector<std::pair<float, float>> course;
    // Looks at the slash at 300, 375, 450 and 525 ms. It is unseen through the wait of 300, then
    // full at five times its natural size, then half faded at 4.5 times, then gone. Where alpha is
    // 0 the size does not matter.
    for (const Millis ms : {300, 75, 75, 75}) {
        slash.update(ms);
        const Image& image = slash.image();
        course.emplace_back(image.alpha, image.width() / image.naturalSize().width);
    }
    using testing::_;
    using testing::Pair;
    EXPECT_THAT(course, ElementsAre(Pair(0, _), Pair(1, 5), Pair(0.5, 4.5), Pair(0, _)));

    Unit& hero = field->addHero(plainStats(), 1, kSpotsOfFour[0]);
    hero.view().yell({.text = "Ha!", .move = -60, .speed = 2});
    // The yell is moved by the running engine, so the driver passes the time here and not
    // field->step.
    driver().wait(250);
    EXPECT_NEAR(hero.view().find("yell")->y, -60, 2);
    driver().wait(100);
    EXPECT_FALSE(hero.view().find("yell"));
}

}  // namespace
}  // namespace brimhold::proto
