// The earlier skill presentation, on actors that belong to no engine. With BRIMHOLD_SHOTS=FOLDER in
// the environment it also saves pictures of every image's cast in mid-flight.

#include "legacy/effects/skill_maker.h"

#include <fmt/core.h>

#include <cstdlib>
#include <numeric>

#include "combat/presentation/spray.h"
#include "shell/sound/sound_files.h"
#include "shell/toolkit/resources.h"
#include "tests/legacy/effects/effects_fixture.h"

namespace brimhold::legacy {
namespace {

using combat::Side;
using combat::SkillLook;
using testing::ElementsAre;
using testing::IsEmpty;
using Calls = std::vector<std::pair<int, bool>>;

// Each timer or tween of a chain ends on a whole frame.
constexpr Millis kRounding = 3 * kStepTime;
// The slowest cast, and the longest life of a particle after it.
constexpr int kLongestShow = 360;

// The least an actor needs to be cast at: one standing picture turned to its side's facing, a
// particle group for hits, and a record of the poses it was told to strike.
class Dummy : public combat::Actor {
public:
    Dummy(const Canvas& field, Scope& scope, Side side, Point at)
        : side_(side), view_(field.group(at)), hits_(field->add<combat::ParticleGroup>(Random())) {
        view_.serverImage("P_W1_1.png")->xScale = facing();
        // No engine drives this actor, so its scope has to step the particles. The callback holds
        // the handle and not the actor, so it does not depend on the Dummy staying alive.
        scope.eachFrame([hits = hits_] { hits->step(); });
    }

    Group& view() const override { return *view_; }
    Side team() const final { return side_; }
    bool isAlive() const override { return true; }
    float imageWidth() const override { return 1; }
    combat::ParticleGroup& hitEffectGroup() const override { return *hits_; }
    void strikePose(combat::Pose pose) override { poses.push_back(pose); }

    std::vector<combat::Pose> poses;

private:
    Side side_;
    Canvas view_;
    Handle<combat::ParticleGroup> hits_;
};

// Records the strength of each shake and answers every other call with nothing, so no delay from
// the scene shifts the times that the tests measure.
class ShakenScene : public combat::BattleScene {
public:
    void shake(combat::Shake shake) override { shakes.push_back(shake.s); }

    combat::SideDelay getDelay(Side) const override { return {}; }
    void set_delay(Side) override {}
    void skillWaitView(const SkillSpec&, combat::SkillOwner) override {}
    void skillInfo(const SkillSpec&) override {}
    void skillBar(combat::Unit&) override {}
    void dropItem(combat::Unit&) override {}
    void checkBattle() override {}

    std::vector<double> shakes;
};

class SkillMakerTest : public EffectsFixture {
protected:
    static constexpr Point kHome{720, 400};

    // The base comes first because it logs in and makes the field on which all of this is drawn.
    // The scope runs on the engine's clock, so run moves the actors and the maker together. The
    // first foe is the nearer one, 400 to the left of the hero.
    void SetUp() override {
        EffectsFixture::SetUp();
        field.serverBackground("stage_Act6.jpg");
        scope = std::make_unique<Scope>(engine().clock);
        hero = std::make_unique<Dummy>(field, *scope, Side::Player, kHome);
        first = std::make_unique<Dummy>(field, *scope, Side::Enemy, Point{320, 340});
        second = std::make_unique<Dummy>(field, *scope, Side::Enemy, Point{200, 460});
        ground = field.group();
        maker = field->add<SkillMaker>(game());
        maker->setS(scene);
        maker->setGroup(*ground);
    }

    Millis now() { return engine().clock.now(); }

    // A cast on both foes, as an engine leads it.
    void cast(SkillLook skill, std::string& calls) {
        const std::vector<combat::Actor*> foes{first.get(), second.get()};
        // Called back frames after cast has returned, so it keeps its own copies of the skill and
        // the foes. The string is held by reference and must outlive the show. Targets count from
        // 1, hence k - 1.
        const auto reach = [this, skill, foes, &calls](int k, bool) {
            combat::Actor& foe = *foes.at(k - 1);
            // Start adds an 's' and sets off the hit particles on the foe; the callback after it
            // adds the 'f'. A full cast on two foes therefore leaves two of each.
            const auto start = [this, skill, &foe, &calls] {
                calls += 's';
                maker->particle(skill.s_skill_img, foe, foe.hitEffectGroup());
            };
            maker->skill({skill, hero->position(), foe, start, [&calls] { calls += 'f'; }});
        };
        maker->skillDirection({skill, *hero, foes, reach});
    }

    ShakenScene scene;
    std::unique_ptr<Scope> scope;
    std::unique_ptr<Dummy> hero;
    std::unique_ptr<Dummy> first;
    std::unique_ptr<Dummy> second;
    Canvas ground;
    Handle<SkillMaker> maker;
};

TEST_F(SkillMakerTest, EveryLookAndDirectionEndsAndLeavesNothingBehind) {
    std::vector<int> numbers(62);
    std::iota(numbers.begin(), numbers.end(), 1);
    numbers.insert(numbers.end(), {125, 135, 136, 201, 202, 203, 351, 1001, 1005, 1006, 1007, 1008,
                                   1010, 1011, 48000, 480000, 570000, 580000});
    const char* const folder = std::getenv("BRIMHOLD_SHOTS");
    const std::size_t drawn = countDrawn(*field);
    // Timers of the page itself may run out during a cast, so the check below accepts fewer
    // pending timers than this, but not more.
    const std::size_t timers = engine().clock.pending();
    for (const double speed : {1.4, 10.0}) {
        maker->setSpeed(speed);
        for (const int number : numbers) {
            SCOPED_TRACE(fmt::format("image {} at speed {}", number, speed));
            std::string calls;
            cast({number, number}, calls);
            for (int frame = 12; frame <= kLongestShow; frame += 12) {
                run(12);
                // Pictures are taken at the slower speed alone and up to frame 72, which makes six
                // for an image, at frames 12 to 72.
                if (folder && speed < 2 && frame <= 72) {
                    driver().shot(fmt::format("{}/image{:03}_{}.png", folder, number, frame));
                }
            }
            // Looks differ in whether the second foe is hit before the first one has finished, so
            // the letters are counted and not read in order.
            std::ranges::sort(calls);
            EXPECT_EQ(calls, "ffss");
            EXPECT_EQ(countDrawn(*field), drawn);
            EXPECT_LE(engine().clock.pending(), timers);
            // A dash leaves the hero beside his target. He goes back so that the next image starts
            // from the same distance.
            hero->view().setPosition(kHome);
        }
    }
}

TEST_F(SkillMakerTest, ACastReachesItsTargetsOnTimeAndOneFormOfDashCallsEachTheLast) {
    // Target k is due at first + (k - 1) * gap after the cast. Where there is a gap it is 100
    // divided by the speed: 50 at speed 2, 71 at 1.4. The quakes reach both targets together after
    // forty ticks, which at speed 0.25 take 40 each and so 1600.
    const struct {
        SkillLook skill;
        double speed;
        Millis first;
        Millis gap;
        bool firstIsLast = false;
    } cases[] = {
        {{6, 6}, 2, 0, 50},
        {{20, 20}, 1.4, 300, 71},
        {{40, 40}, 2, 700, 50},
        {{39, 39}, 2, 550, 50},
        {{48, 480000}, 2, 550, 50, true},
        {{57, 570000}, 2, 550, 50, true},
        {{58, 580000}, 2, 550, 50, true},
        {{125, 20}, 2, 210, 50},
        // The quake ticks once a frame at most, and more slowly in a slow battle.
        {{125, 480000}, 2, 40 * kStepTime, 0},
        {{125, 31}, 0.25, 1600, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(fmt::format("{} {}", c.skill.s_skill, c.skill.s_skill_img));
        maker->setSpeed(c.speed);
        const Millis began = now();
        Calls calls;
        const auto reach = [&](int k, bool isLast) {
            calls.emplace_back(k, isLast);
            const Millis wanted = c.first + (k - 1) * c.gap;
            // The middle is moved by half of kRounding, so the window runs from the wanted time to
            // kRounding after it. A call may be late by that much, but early by no more than
            // kTimeSlack.
            EXPECT_NEAR(now() - began, wanted + kRounding / 2, kRounding / 2 + kTimeSlack);
        };
        maker->skillDirection({c.skill, *hero, {first.get(), second.get()}, reach});
        // The callback refers to locals of this pass, so all calls have to arrive before the pass
        // ends.
        run(120);
        EXPECT_EQ(calls, (Calls{{1, c.firstIsLast}, {2, true}}));
    }
}

TEST_F(SkillMakerTest, TwoQuakesAtOnceBothEndAndShakeTheScene) {
    std::string calls;
    cast({125, 29}, calls);
    run(15);
    // A quake needs at least forty frames, so after 15 the first is still shaking when the second
    // begins. The 60 frames after this see both to their end.
    cast({125, 29}, calls);
    run(60);
    EXPECT_EQ(calls, "sfsfsfsf");
    // Forty shakes from each cast, all of strength 6; a quake that stopped the other would leave
    // fewer.
    EXPECT_EQ(scene.shakes, std::vector<double>(80, 6));
}

TEST_F(SkillMakerTest, ADashLeavesItsCasterBesideTheFirstTargetAndARockFallsIntoTheGivenGroup) {
    std::string calls;
    cast({27, 27}, calls);
    // No frame has run yet, so the rock enters the group within the cast itself.
    EXPECT_EQ(ground->numChildren(), 1);
    cast({39, 39}, calls);
    run(120);
    // The first foe stands at 320, 340, so the hero ends at 420, 340, on the side he came from.
    EXPECT_EQ(hero->position(), first->position() + Point(100, 0));
    EXPECT_THAT(hero->poses, ElementsAre(combat::Pose::Move, combat::Pose::Idle));
}

TEST_F(SkillMakerTest, ItsSoundsAreThoseOfTheGameButForTheLaterSkills) {
    std::vector<std::string> heard;
    engine().audio.onEffect.connect(
        *scope, [&](const std::filesystem::path& file) { heard.push_back(file.stem()); });
    for (const auto& [skill, key] : {std::pair{30, "Esker_Energywind"},
                                     {39, "Hand_firebomb"},
                                     {56, "Brannoc_speed"},
                                     {1006, "Torvel_Poisoning"},
                                     {203, "wb_immune"}}) {
        // The image stays 29 throughout, so the sound can follow from the skill number alone. No
        // callbacks are given, which the maker has to accept.
        maker->skill({{skill, 29}, {}, *first});
        EXPECT_THAT(heard, ElementsAre(std::filesystem::path(effectFile(key).value()).stem()));
        heard.clear();
    }
    // Both ends of a range are included, so {37, 37} is one skill. Inside this loop first is a
    // number and hides the foe of that name.
    for (const auto& [first, last] : {std::pair{32, 33},
                                      {37, 37},
                                      {40, 40},
                                      {48, 55},
                                      {57, 67},
                                      {130, 202},
                                      {1002, 1003},
                                      {1009, 1010}}) {
        for (int skill = first; skill <= last; ++skill) {
            // An unexpected sound would stay in the list and fail the later numbers too; the first
            // number reported is the one to look at.
            maker->skillSound(skill);
            EXPECT_THAT(heard, IsEmpty()) << skill;
        }
    }
}

TEST_F(SkillMakerTest, ThePillarOfManaIsMadeOfFireAndTheVeilHasNoBurst) {
    maker->particle(53, *first, first->hitEffectGroup());
    EXPECT_THAT(first->hitEffectGroup().particles(), IsEmpty());

    maker->skill({{54, 54}, {}, *first});
    run(1);
    // The maker's last child is taken to be what this cast has just added.
    const Group& flying = *maker->child(maker->numChildren() - 1).asGroup();
    EXPECT_EQ(dynamic_cast<Image&>(flying.child(0)).texture(),
              game().resources.picture(combat::picture::kFirePuff));
}

TEST_F(SkillMakerTest, NoCallbackComesWithoutATargetOrOnceTheMakerIsGone) {
    std::string calls;
    maker->skillDirection({{39, 39}, *hero, {}, [&](int, bool) { calls += '?'; }});
    for (const int image : {57, 1, 202}) {
        cast({image, image}, calls);
    }
    // Two frames let the three casts begin without reaching a foe. Removing the maker then has to
    // cancel all that was still to come, and the 120 frames give a forgotten timer time to fire.
    run(2);
    maker.remove();
    run(120);
    EXPECT_EQ(calls, "");
}

}  // namespace
}  // namespace brimhold::legacy
