/*
 * Plays the way of a cast from its caster to its targets, chosen by the skill's image, or by its
 * number for the earthquake. playTravel packs the travel and the stage into a shared Cast, and the
 * chosen function shows the movement and calls reach for the targets, which passes each on to fc.
 * Either visitTargets takes them one after another, or a shower reaches them all on its last tick.
 * Pending callbacks hold the Cast, so the travel outlives playTravel, but the stage is held by
 * reference and must outlive them itself.
 */
#include "combat/presentation/presentation.h"
#include "combat/presentation/skills/projectiles.h"
#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/spray.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::combat {
namespace {

// The travel together with what its callbacks need later. It is shared as const, so no step can
// change it for another.
struct StagedTravel : Travel {
    SkillStage& stage;
    bool everyTargetIsLast = false;
};
using Cast = std::shared_ptr<const StagedTravel>;
using Projectile = void (*)(SkillStage& stage, Actor& caster, Actor& target, Action arrived);

constexpr Millis kTargetGap = 100;
constexpr Shake kHeavyShake{.s = 8};

constexpr float kDashDistance = 100;
constexpr Point kDustPlace{0, 100};
constexpr Millis kDashWindUp = 800;
constexpr Millis kDashTime = 100;
constexpr Millis kDashLanding = 200;

constexpr int kSandPuffs = 10;
constexpr float kSandStartMargin = 300;
constexpr float kSandEndMargin = 400;
constexpr Range kSandY{0, 600};
constexpr Range kSandGrowth{40, 60};
constexpr Range kSandTime{500, 1000};
constexpr Millis kSandGap = 50;

constexpr int kEarthquakeSkill = 125;
constexpr int kShowerTicks = 40;
constexpr Shake kQuakeShake{.s = 6};
constexpr float kQuakeMargin = 100;
constexpr Spray kQuakeStone{.picture = picture::kRock,
                            .scale = {0, 0.3},
                            .angle = kDownwards,
                            .y = -100,
                            .pw = {7, 13},
                            .live = {30, 60},
                            .rt = {0, 20},
                            .alphaNc = true,
                            .blend = Blend::Normal};

constexpr Millis kInhaleTime = 1000;
constexpr Millis kBreathTick = 10;
constexpr Shake kBreathShake{.s = 4};
// Ahead of the caster, and below its middle.
constexpr Point kInhalePlace{40, 50};
constexpr Point kFlamePlace{50, 50};
constexpr Point kCinderPlace{200, 0};
constexpr Range kFlameSpread{-350, 50};
// With a fan of 15 and a spacing of 2, both multiplied by the spark's number, the sparks start on
// a spiral: the first at 15 degrees and 2 away from the place, the twentieth at 300 degrees and 40
// away.
constexpr Spray kInhaledSparks{.picture = picture::kSpark,
                               .count = 20,
                               .scale = {0.4, 0.8},
                               .angle = 0,
                               .fan = 15,
                               .spacing = 2,
                               .pw = {-0.6, 0},
                               .live = {120, 150},
                               .angleC = Drift::Turn};
constexpr Range kLeftwards{170, 210};
constexpr Range kRightwards{-20, 20};
constexpr Spray kCinder{.picture = picture::kSpark,
                        .scale = {0.4, 0.8},
                        .y = {-50, 50},
                        .pw = {0, 10},
                        .live = {50, 80},
                        .angleC = Drift::Wobble};

// facing() points backwards, so it is negated here; dash adds it as it is to stop short of its
// target.
Point aheadOf(const Actor& unit, Point offset) {
    return unit.position() + Point{-unit.facing() * offset.x, offset.y};
}

// Here k counts from 1. With three targets the flag is false, false, true, unless the stage's
// looks make it true for all of them.
void reach(const Cast& cast, int k) {
    cast->fc(k, cast->everyTargetIsLast || k == std::ssize(cast->targets));
}

// Sends one projectile to each target from the k-th on, at short intervals.
void visitTargets(const Cast& cast, Projectile send, int k = 1) {
    SkillStage& stage = cast->stage;
    // There must be at least one target, since k = 1 reads element 0. The callback takes its own
    // k, so arrivals that overlap still report the right target.
    send(stage, cast->caster, *cast->targets.at(k - 1), [cast, k] { reach(cast, k); });
    // The gap runs from one send to the next, not from the arrival. Three arrows leave at 0, 100
    // and 200 ms before scaling, though each takes 850 ms to arrive.
    if (k < std::ssize(cast->targets)) {
        stage.scope().after(stage.scaled(kTargetGap),
                            [cast, send, k] { visitTargets(cast, send, k + 1); });
    }
}

// Binds a send function at compile time, so that it fits the plain function pointer in TravelRow.
template <Projectile Send>
void oneByOne(const Cast& cast) {
    visitTargets(cast, Send);
}

// The last tick of a shower reaches all targets at once.
void shower(const Cast& cast, Millis interval, void (*tick)(SkillStage& stage, Actor& caster)) {
    // The lambda counts down for itself to know the last tick. Its start and the count given to
    // every() must stay the same: with fewer ticks the targets would not be reached at all.
    const auto onTick = [cast, tick, left = kShowerTicks]() mutable {
        tick(cast->stage, cast->caster);
        if (--left > 0) {
            return;
        }
        for (int k = 1; k <= std::ssize(cast->targets); ++k) {
            reach(cast, k);
        }
    };
    cast->stage.scope().every(interval, onTick, kShowerTicks);
}

// A projectile that shows nothing. It calls `arrived` before returning, so the first target is
// reached while visitTargets is still running.
void atOnce(SkillStage& /*stage*/, Actor& /*caster*/, Actor& /*target*/, Action arrived) {
    arrived();
}

void withShake(SkillStage& stage, Actor& /*caster*/, Actor& /*target*/, Action arrived) {
    stage.shake(kHeavyShake);
    arrived();
}

// The sound is played here and not in sendSwords, which runs once for each target.
void swords(const Cast& cast) {
    cast->stage.ePlay("Father_protection");
    visitTargets(cast, sendSwords);
}

// Makes a step that a timeline can await: `done` runs when the dust has faded, and only then does
// the timeline go on. The dust is placed in the caster's own view, so its place is relative to the
// caster.
Timeline::Step raisingDust(SkillStage& stage, Actor& caster, Millis time, Ease ease) {
    return [&stage, &caster, time, ease](Action done) {
        const Look look{
            .at = kDustPlace, .scale = 0.2, .blend = Blend::Add, .anchor = anchor::kBottom};
        stage.scope().tween(stage.art().image(caster.view(), "images/effect/dust.png", look),
                            {.scale = 1.4F,
                             .alpha = kFaintAlpha,
                             .time = stage.scaled(time),
                             .ease = ease,
                             .onComplete = std::move(done),
                             .removeAtEnd = true});
    };
}

// The caster stays beside its first target; the engine sends it home.
void dash(const Cast& cast) {
    SkillStage& stage = cast->stage;
    Actor& caster = cast->caster;
    const SkillCurves& curves = stage.looks().curves;
    // The caster stops 100 to its own side of the first target, so the list must not be empty.
    const Point to = cast->targets.front()->position() + Point{kDashDistance * caster.facing(), 0};
    // The steps run strictly in turn: 800 ms of dust, 100 of running and 200 of landing dust, so
    // the first target is reached after 1100 ms before scaling.
    Timeline(stage.scope())
        .await(raisingDust(stage, caster, kDashWindUp, curves.dashDust))
        .then([&caster] { caster.strikePose(Pose::Move); })
        .tween(caster.view(),
               {.x = to.x, .y = to.y, .time = stage.scaled(kDashTime), .ease = curves.dashRun})
        .await(raisingDust(stage, caster, kDashLanding, curves.landingDust))
        .then([cast] {
            // The first target is reported inside this call, before the idle pose is struck; the
            // others follow at their gaps, after it.
            visitTargets(cast, withShake);
            cast->caster.strikePose(Pose::Idle);
        })
        .play();
}

void sandstorm(const Cast& cast) {
    SkillStage& stage = cast->stage;
    Actor& caster = cast->caster;
    Random& random = stage.random();
    // The puffs start 300 beyond the edge behind the caster and end 400 beyond the opposite one,
    // so they cross the whole screen.
    const float farSide =
        caster.team() == Side::Player ? -kSandEndMargin : stage.game().screen.smw + kSandEndMargin;
    const Action passed = [cast] { visitTargets(cast, atOnce); };
    for (int j = 1; j <= kSandPuffs; ++j) {
        stage.shake(kHeavyShake);
        const Point from{offStageBehind(stage, caster, kSandStartMargin), kSandY.draw(random)};
        // Only the first puff reports. It lands between 50 + 500 = 550 and 50 + 1000 = 1050 ms
        // before scaling, so other puffs may still be crossing when the targets are reached.
        stage.scope().tween(stage.art().image(stage.topLayer(), picture::kBrownPuff,
                                              {.at = from, .blend = Blend::Add}),
                            {.x = farSide,
                             .scale = kSandGrowth.draw(random),
                             .rotation = random.between(1, 720),
                             .alpha = kFaintAlpha,
                             .time = stage.scaled(kSandTime.draw(random)),
                             .delay = stage.scaled(kSandGap * j),
                             .onComplete = j == 1 ? passed : nullptr,
                             .removeAtEnd = true});
    }
}

void dropQuakeStone(SkillStage& stage, Actor& caster) {
    // The row is copied because its x range depends on the screen's width, known only at run time.
    Spray stone = kQuakeStone;
    stone.x = {kQuakeMargin, stage.game().screen.smw - kQuakeMargin};
    spray(stage, stone, caster.hitEffectGroup());
    stage.shake(kQuakeShake);
}

void earthquake(const Cast& cast) {
    const SkillLooks& looks = cast->stage.looks();
    const Millis tick = looks.quakeTick;
    // By default the 40 ticks take 40 * 16 = 640 ms at every battle speed; a stage can have them
    // scaled instead.
    shower(cast, looks.quakeFollowsSpeed ? cast->stage.scaled(tick) : tick, dropQuakeStone);
}

void breatheFlame(SkillStage& stage, Actor& caster) {
    Random& random = stage.random();
    const bool leftwards = caster.team() == Side::Player;
    const Point from = aheadOf(caster, kFlamePlace);
    // The flame runs to the edge of the content ahead of the caster. From y = 300 it ends between
    // -50 and 350.
    const Point to{leftwards ? 0 : kContentSize.width, from.y + kFlameSpread.draw(random)};
    const Handle<Image> puff =
        stage.art().image(stage.topLayer(), picture::kFirePuff,
                          {.at = from, .scale = random.real(2, 8), .blend = Blend::Add});
    Timeline(stage.scope())
        .tween(puff, {.x = to.x, .y = to.y, .scale = 6, .time = stage.scaled(400)})
        .tween(puff, {.y = to.y - random.real(0, 15),
                      .alpha = kFaintAlpha,
                      .time = 200,
                      .removeAtEnd = true})
        .play();
    stage.shake(kBreathShake);

    // The angle depends on the caster's side, so it is filled into a copy of the row for each
    // tick.
    Spray cinder = kCinder;
    cinder.angle = leftwards ? kLeftwards : kRightwards;
    spray(stage, cinder, caster.hitEffectGroup(), aheadOf(caster, kCinderPlace));
}

void fireBreath(const Cast& cast) {
    SkillStage& stage = cast->stage;
    Actor& caster = cast->caster;
    spray(stage, kInhaledSparks, caster.hitEffectGroup(), aheadOf(caster, kInhalePlace));
    stage.ePlay("wb_breath");
    // The flames wait for the inhaling to end. The targets are reached after about 1000 + 40 * 10
    // = 1400 ms before scaling.
    stage.scope().after(stage.scaled(kInhaleTime), [cast, &stage] {
        stage.ePlay("wb_meteo1");
        shower(cast, stage.scaled(kBreathTick), breatheFlame);
    });
}

struct TravelRow {
    Numbers numbers;  // Images.
    void (*play)(const Cast&);
    bool beatsEarthquake = false;  // The earthquake goes by its skill number, whatever its image.
};

// An image that is not listed gets no movement. Skill 125 with image 20 still sends sleet, but
// with image 27 it is an earthquake, as that row does not beat it.
constexpr TravelRow kTravels[] = {
    {{19}, oneByOne<sendEmbers>, true},
    {{20}, oneByOne<sendSleet>, true},
    {{4}, oneByOne<sendArrow>, true},
    {{31}, oneByOne<sendTwister>},
    {{201}, fireBreath},
    {{27}, oneByOne<sendStone>},
    {{39, 480000, 570000, 580000}, dash},
    {{202}, oneByOne<sendMeteor>},
    {{40}, swords},
    {{42}, sandstorm},
};

}  // namespace

void playTravel(SkillStage& stage, Travel travel) {
    const int image = travel.skill.s_skill_img;
    const TravelRow* row = rowFor(kTravels, image);
    const bool quakes = travel.skill.s_skill == kEarthquakeSkill && !(row && row->beatsEarthquake);
    // The looks list images, so an earthquake, which ignores its image, leaves this out and
    // reports only its final target as the last.
    const bool everyTargetIsLast = !quakes && stage.looks().everyTargetIsLast.has(image);
    // The travel is moved from here, so the image and the skill number have to be read before this
    // line.
    const Cast cast = std::make_shared<const StagedTravel>(
        StagedTravel{std::move(travel), stage, everyTargetIsLast});
    if (quakes) {
        earthquake(cast);
    } else if (row) {
        row->play(cast);
    } else {
        visitTargets(cast, atOnce);
    }
}

}  // namespace brimhold::combat
