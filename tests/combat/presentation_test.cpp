// When the presentation calls back, and what its controls do.

#include "combat/presentation/circular_gauge.h"
#include "combat/presentation/sprites.h"
#include "shell/sound/sound_files.h"
#include "tests/combat/battle_fixture.h"

namespace brimhold::combat {
namespace {

using testing::ElementsAre;

// Each timer or tween of a chain ends on a whole frame.
constexpr Millis kRounding = 3 * kStepTime;

// One hero against two foes at double speed, with times read from the engine's clock and not from
// the wall.
class PresentationTest : public BattleFixture {
protected:
    PresentationTest() {
        start(BattleType::Stage, {}).engine.setSpeed(2);
        hero = &add(Side::Player);
        foes = {&add(Side::Enemy), &add(Side::Enemy)};
    }

    Millis now() { return client.engine().clock.now(); }

    // Allows a small slack before the wanted time and the rounding of a chain of timers after it.
    // A wanted time of 0 has no such room: the call must come before the clock moves on.
    static void expectAfter(Millis actual, Millis wanted) {
        EXPECT_GE(actual, wanted - kTimeSlack);
        EXPECT_LE(actual, wanted == 0 ? 0 : wanted + kRounding);
    }

    // The last kind in the pet data is the dragon. A test may pass motions of its own in place of
    // those that belong to that kind.
    Handle<PetFigure> addDragon(const ActionGroup* motions = nullptr) {
        const PetSpec& kind = client.specs().getPetInfo().back();
        return engine().layers().pets->add<PetFigure>(
            engine(), kind, motions ? *motions : *client.specs().actionGroup(kind.action_grp), 1);
    }

    Unit* hero;
    std::vector<Actor*> foes;
};

TEST_F(PresentationTest, ATravelReachesEachTargetOnceInOrderAndOnTime) {
    // Number and image both matter. Image 19 needs 150 under number 19 and under 125, but image 31
    // takes 300 under its own number and 640 under 125. A gap of 0 means that both targets are
    // reached together.
    const struct {
        SkillLook skill;
        Millis first;
        Millis gap = 50;
    } cases[] = {
        {{2, 2}, 0},         {{19, 19}, 150},     {{20, 20}, 210},   {{4, 4}, 425},
        {{31, 31}, 300},     {{27, 27}, 300},     {{202, 202}, 400}, {{40, 40}, 700},
        {{48, 480000}, 550}, {{125, 31}, 640, 0}, {{125, 19}, 150},  {{201, 201}, 500 + 666, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.skill.s_skill_img);
        const Millis began = now();
        std::vector<std::pair<int, bool>> calls;
        // Targets count from 1, so for image 20 the first is due at 210 and the second at 260.
        playTravel(engine(), {c.skill, *hero, foes, [&](int k, bool isLast) {
                                  calls.emplace_back(k, isLast);
                                  expectAfter(now() - began, c.first + (k - 1) * c.gap);
                              }});
        battle().run(120);
        // The full list also catches a target that is reached twice or not at all, and a last flag
        // given too early.
        EXPECT_THAT(calls, ElementsAre(std::pair{1, false}, std::pair{2, true}));
    }
}

TEST_F(PresentationTest, AnImpactAppliesAndEndsInTheOrderOfItsImage) {
    // The order is kept apart from the times because both calls may be due at once: images 1 and
    // 57 have both at 250, yet one applies first and the other starts first.
    const struct {
        SkillLook skill;
        std::string_view order;  // s for start, f for fc.
        Millis start;
        Millis fc;
    } cases[] = {
        {{1, 1}, "fs", 250, 250},   {{1001, 2}, "fs", 250, 250},
        {{57, 57}, "sf", 250, 250}, {{58, 58}, "sf", 250, 250},
        {{136, 136}, "fs", 0, 0},   {{135, 135}, "fs", 0, 0},
        {{56, 56}, "sf", 0, 250},   {{52, 52}, "fs", 350, 350},
        {{26, 26}, "sf", 550, 600}, {{14, 14}, "sf", 0, 90},
        {{25, 25}, "sf", 0, 50},    {{21, 21}, "sf", 250, 350},
        {{10, 10}, "sf", 0, 50},    {{54, 54}, "sf", 0, 0},
        {{35, 35}, "sf", 0, 150},   {{39, 39}, "sf", 0, 200},
        {{59, 59}, "sf", 0, 200},   {{61, 61, category::kHeal}, "sf", 0, 0},
        {{13, 13}, "sf", 0, 100},   {{32, 32}, "sf", 0, 250},
        {{999, 999}, "sf", 0, 250}, {{8, 8, category::kHeal}, "sf", 0, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.skill.s_skill);
        const Millis began = now();
        std::string order;
        const auto noting = [&](char call, Millis wanted) {
            // The letter and the time are copied, since the parameters of noting are gone by the
            // time the impact calls back. The order and the start time are only referred to, so
            // the battle has to run within this turn of the loop.
            return [&, call, wanted] {
                order += call;
                expectAfter(now() - began, wanted);
            };
        };
        playImpact(engine(),
                   {c.skill, hero->position(), *foes[0], noting('s', c.start), noting('f', c.fc)});
        battle().run(90);
        EXPECT_EQ(order, c.order);
    }
}

TEST_F(PresentationTest, ThreeGolemSkillsLeaveTheirSoundToTheEngine) {
    Scope scope(client.engine().clock);
    std::vector<std::string> heard;
    client.engine().audio.onEffect.connect(
        scope, [&](const std::filesystem::path& file) { heard.push_back(file.stem()); });
    // Neither callback is given here, so an impact must also work without them. Of the four skills
    // only one may play an effect.
    for (const int skill : {133, 134, 135, 136}) {
        playImpact(engine(), {{skill, 2}, {}, *foes[0]});
    }
    const std::filesystem::path thunder = effectFile("golem_thunderbolt").value();
    EXPECT_THAT(heard, ElementsAre(thunder.stem().string()));
}

TEST_F(PresentationTest, TheFirstMatchingStatusLookWinsAndStarsGoOnlyWithLooseParticles) {
    // Has to differ from 0, which stands for a visual that consists of particles alone.
    constexpr int kNoVisual = -1;
    // Looks 10 and 5 appear with and without the third field, which adds two pictures to look 5
    // and decides whether look 10 gets a visual at all. Image 11 lies on the ground under its own
    // number but not under 55.
    const struct {
        StatusLook look;
        int pictures;
        bool onGround = false;
    } cases[] = {
        {{10, 10, true}, 2}, {{10, 10}, kNoVisual}, {{10000, 10000}, kNoVisual},
        {{5, 5}, 0},         {{5, 5, true}, 2},     {{61, 61, true}, 0},
        {{11, 11}, 2, true}, {{55, 11}, 1},         {{55, 22}, 2},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.look.s_skill << " " << c.look.s_skill_img);
        const Handle<StatusVisual> visual =
            addStatusVisual(engine(), c.look, *hero, hero->view().statusVisualGroup());
        // Its last child holds its particles.
        EXPECT_EQ(visual ? static_cast<int>(visual->numChildren()) - 1 : kNoVisual, c.pictures);
        EXPECT_EQ(liesOnGround(c.look), c.onGround);
    }
}

TEST_F(PresentationTest, ADragonLingersOverItsBreathWhichGoesWhenTheDragonDoes) {
    Handle<PetFigure> dragon = addDragon();
    // Refers to a node that goes with the dragon, so it must not be used once the dragon has been
    // removed.
    const auto& breath = dynamic_cast<ParticleGroup&>(*battle().field->find("dragon_breath"));
    // Moves the dragon by hand instead of running the battle, which makes the length of an attack
    // a plain count of updates. The limit of 600 ends the loop if the end never comes, and the
    // check of the calls then fails.
    const auto framesOfAttack = [&](bool basic) {
        std::string calls;
        dragon->attack({[&] { calls += "hit "; }, [&] { calls += "end"; }, basic});
        int frames = 0;
        for (; !calls.ends_with("end") && frames < 600; ++frames) {
            dragon->update(1, 1);
        }
        EXPECT_EQ(calls, "hit end");
        return frames;
    };
    // The basic attack goes first, while the group is still empty; particles left by the breath
    // would spoil the check that follows it.
    const int basicFrames = framesOfAttack(true);
    EXPECT_TRUE(breath.particles().empty());
    EXPECT_GT(framesOfAttack(false), 2 * basicFrames);
    EXPECT_FALSE(breath.particles().empty());

    dragon.remove();
    // One frame is enough for the breath to follow the dragon.
    battle().run(1);
    EXPECT_FALSE(battle().field->find("dragon_breath"));
}

TEST_F(PresentationTest, APetWithAnOddFrameTableStillHitsAndEnds) {
    // The end lies before the start, so the attack has no frame to play. Both calls must come all
    // the same, within two updates, since whoever waits for them would otherwise wait for good.
    const ActionGroup odd{.attack = {.startFrame = 40, .endFrame = 0}};
    const Handle<PetFigure> dragon = addDragon(&odd);
    std::string calls;
    dragon->attack({[&] { calls += "hit "; }, [&] { calls += "end"; }});
    dragon->update(1, 1);
    dragon->update(1, 1);
    EXPECT_EQ(calls, "hit end");
}

TEST_F(PresentationTest, ThePetButtonTakesTapsOnlyWhileItIsActiveAndFlashesForThoseThatCount) {
    int pushes = 0;
    // The function accepts only the second push. That separates a tap that arrives from one that
    // counts, and only the latter adds the flash as one more child.
    const Handle<CooldownButton> button = battle().field->add<CooldownButton>(
        engine(), CooldownButtonOptions{.button = skillIconName(1001),
                                        .func = [&] { return ++pushes == 2; }});
    const std::size_t parts = button->numChildren();
    button->setPosition(kContentCenter);
    const auto tapTimes = [this](int taps) {
        for (int i = 0; i < taps; ++i) {
            client.engine().input.touchDown(kContentCenter);
            client.engine().input.touchUp(kContentCenter);
        }
    };
    // This tap must not even reach the function, so the first tap after the activation is push
    // number one and is refused.
    tapTimes(1);
    EXPECT_EQ(pushes, 0);
    button->setActive(true);
    tapTimes(1);
    EXPECT_EQ(button->numChildren(), parts);
    tapTimes(1);
    EXPECT_EQ(button->numChildren(), parts + 1);
    EXPECT_EQ(pushes, 2);
}

TEST_F(PresentationTest, TheGaugeKeepsToItsRangeAndHidesWhenEmpty) {
    CircularGauge gauge(client.game(), 64);
    // NAN fails each ordered comparison, so a plain clamp would let it through; here it has to end
    // as 0 and hide the gauge.
    for (const auto& [given, kept] : {std::pair{150.0, 100.0}, {-5, 0}, {0.5, 0.5}, {NAN, 0}}) {
        gauge.setPercentage(given);
        EXPECT_EQ(gauge.getPercentage(), kept);
        EXPECT_EQ(gauge.visible, kept > 0);
    }
}

// The code plays frames by number, and the art table gives them their numbers by its order alone.
TEST_F(PresentationTest, TheSheetsNumberTheirFramesInTheOrderOfTheirNames) {
    // A picture that is added, removed or renamed moves the numbers of those behind it. The count
    // and the sorted names reveal that before a wrong frame is played.
    for (const auto& [path, count] :
         {std::pair{kSkillEffectSheet, 117}, {kCommonEffectSheet, 52}, {kSkillSelectSheet, 6}}) {
        const SheetRef& sheet = engine().art().sheet(path);
        EXPECT_EQ(sheet->frameCount(), count) << path;
        EXPECT_TRUE(std::ranges::is_sorted(sheet->entries, {}, &Sheet::Entry::name)) << path;
    }
    const Sheet& skills = *engine().art().sheet(kSkillEffectSheet);
    // Ties a few names to their numbers, among them the first frames of two runs that the code
    // plays from constants.
    EXPECT_EQ(skills.getFrameIndex("s_1_01"), 43);
    EXPECT_EQ(skills.getFrameIndex("s_35_03"), kForkRun.start);
    EXPECT_EQ(engine().art().sheet(kCommonEffectSheet)->getFrameIndex("zfireball_001"),
              kFireballRun.start);
}

}  // namespace
}  // namespace brimhold::combat
