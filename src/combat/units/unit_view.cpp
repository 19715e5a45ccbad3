/*
 * Builds a unit's figure as nested groups and gives each kind of movement its own level, so that
 * several can run at once. The view itself carries the place on the field and the scale, swaying_
 * shakes, jumps and springs, body_ blinks, and figure_ breathes and plays the poses. Jumps,
 * springs and blinks run on the engine's scope with times passed through scaled(), while the
 * tremor counts frames. What is added later lies higher, so the order of construction is also the
 * order of the layers.
 */
#include "combat/units/unit_view.h"

#include <fmt/core.h>
#include <algorithm>
#include <cmath>

#include "combat/combat_engine.h"
#include "combat/units/placement.h"
#include "common/widgets/frame_animation.h"
#include "data/player_data.h"
#include "data/specs/specs.h"
#include "engine/time/timeline.h"
#include "shell/toolkit/character_position.h"

namespace brimhold::combat {
namespace {

constexpr float kFeetY = 105;
constexpr double kShadowAlpha = 0.8;

constexpr Color kHurtTint{0.6, 0, 0.16};
constexpr int kTremorFrames = 15;
constexpr float kTremorStep = 3;

constexpr float kJumpHeight = 100;
constexpr Millis kJumpTime = 400;
constexpr float kFlinchScale = 0.9F;
constexpr Millis kSpringTime = 500;

constexpr int kBlinks = 13;
constexpr Millis kBlinkTime = 100;

// The strike of a figure that has no motion to show for it.
constexpr Millis kStillStrikeTime = 300;

// The figure must not vanish when a motion is over, whatever the game data leaves out.
PlayOptions optionsFor(const ActionFrames& frames, double speed) {
    PlayOptions options = playOptionsOf(frames);
    options.speed = speed;
    options.endImgFrame = frames.endImgFrame.value_or(frames.endFrame);
    return options;
}

}  // namespace

// The sine swings the height between 0.96 and 1: a breath of 0 gives 98 / 100, and the peak (2 +
// 98) / 100. The figure thus never grows beyond its full height.
double breathingScale(double breath) {
    return (std::sin(breath / 15) * 2 + 98) / 100;
}

UnitView::UnitView(CombatEngine& engine, const Fighter& fighter, double bossHp)
    : engine_(engine),
      motions_(engine.game().data.specs.actionGroup(fighter.data.action_grp)),
      breathes_(fighter.data.s_img != kWorldBossImage) {
    name = fmt::format("unit_{}", fighter.num);
    const CharacterPosition offsets = getCharacterPosition(fighter.data.s_img);
    const Point barOffset =
        Point{0, offsets.statbar_y} +
        barFitting(fighter.data.s_img, fighter.statType, engine.game().data.specs.getShadows());

    swaying_ = addGroup();
    body_ = swaying_->addGroup();
    backEffects_ = body_->addGroup();
    addShadow(fighter);
    addFigure(fighter, offsets.character_y);

    // Bars and icons hang on swaying_ and not on body_: they shake with the figure but do not
    // flicker while it blinks out.
    statusBar_ = swaying_->add<StatusBar>(engine, fighter, bossHp);
    statusBar_->setPosition(statusBarPlace(fighter.data.s_img, fighter.statType) + barOffset);
    effectIcons_ = swaying_->add<EffectIcons>(engine, iconRowOf(fighter.statType),
                                              effectIconsPlace(fighter.data.s_img) + barOffset);
    statusVisuals_ = swaying_->addGroup();
    ani(Pose::Idle);
}

void UnitView::addShadow(const Fighter& fighter) {
    const ShadowPlace place =
        shadowPlace(fighter.data.s_img, fighter.side, engine_.game().data.specs.getShadows());
    engine_.art().image(*body_, "images/icon/shadow_2.png",
                        {.at = place.at, .scale = place.scale, .alpha = kShadowAlpha});
    imageWidth_ = place.scale.x;
}

void UnitView::addFigure(const Fighter& fighter, float offsetY) {
    const FrameAnimationOptions options{
        .img = poseNames(fighter.data.s_img, fighter.data.s_image_num),
        .shader = fighter.data.s_image_num,
        .standsOnOrigin = true};
    figure_ = body_->add<FrameAnimation>(engine_.game(), options, Point{0, kFeetY + offsetY});
    // Enemies are mirrored by a negative xScale, so code that scales the figure must keep the
    // sign. breathe() touches yScale alone.
    figure_->xScale = fighter.side == Side::Player ? 1 : -1;
}

// Only Attack and Skill have a strike; for Move and Idle `fc` is dropped without being called.
void UnitView::ani(Pose pose, Action fc) {
    // An end frame of 0 cannot pass the strike test in playOnce(), so a figure without motions
    // strikes by the clock.
    static const ActionGroup kStill{
        .attack = {.endFrame = 0}, .skill = {.endFrame = 0}, .idle = {.endFrame = 0}};
    const ActionGroup& motions = motions_ ? *motions_ : kStill;
    switch (pose) {
        case Pose::Attack:
            playOnce(motions.attack, std::move(fc));
            break;
        case Pose::Skill:
            playOnce(motions.skill, std::move(fc));
            break;
        case Pose::Move:
            figure_->play({.startFrame = motions.move.startFrame});
            break;
        case Pose::Idle: {
            PlayOptions options = optionsFor(motions.idle, engine_.getSpeed());
            options.loop = kEndless;
            figure_->play(std::move(options));
            break;
        }
    }
}

// The battle waits for the strike, so it has to come even where the game data names no pose for it.
void UnitView::playOnce(const ActionFrames& frames, Action fc) {
    // The strike frame must lie within the motion and among the images that the figure has. With
    // start 1, strike 6, end 10 and only 5 images, the limit is 5, so the strike comes from the
    // timer after kStillStrikeTime. `fc` goes to one of the two ways, never to both.
    PlayOptions options = optionsFor(frames, engine_.getSpeed());
    if (options.startFrame >= 1 && options.startFrame <= options.fcFrame &&
        options.fcFrame <= std::min<int>(options.endFrame, figure_->numChildren())) {
        options.fc = std::move(fc);
    } else if (fc) {
        engine_.scope().after(engine_.scaled(kStillStrikeTime), std::move(fc));
    }
    figure_->play(std::move(options));
}

bool UnitView::imgLoadingEnd() const {
    return figure_->imgLoadingEnd();
}

void UnitView::wave() {
    // A second hit during a tremor starts it afresh. Two tasks at once would both add to x.
    tremor_.cancel();
    swaying_->x = 0;
    figure_->tint = kHurtTint;
    tremor_ = engine_.scope().eachFrame([this, frame = 0]() mutable {
        if (++frame <= kTremorFrames) {
            // The steps add up to a swing about the middle: 3 × cos 1 moves x to about 1.6, the
            // next brings it to 0.4, the third to -2.6. As the sum does not end at 0, the
            // sixteenth call resets x.
            swaying_->x += kTremorStep * std::cos(static_cast<float>(frame));
            return;
        }
        swaying_->x = 0;
        // Goes back to the resting tint and not to a plain one, or the first hit would wipe out
        // enrage().
        figure_->tint = restingTint_;
        tremor_.cancel();
    });
}

// Moves only y, as wave() moves only x and springBack() only the scale, so the three can overlap.
// At a yScale of 2 the tween goes to -50, which is 100 on the field.
void UnitView::jumpByWave() {
    const Millis time = engine_.scaled(kJumpTime);
    // The height is that on the field, whatever the unit's scale.
    Timeline(engine_.scope())
        .tween(swaying_, {.y = -kJumpHeight / yScale, .time = time, .ease = Ease::OutExpo})
        .tween(swaying_, {.y = 0, .time = time, .ease = Ease::InExpo})
        .play();
}

void UnitView::springBack() {
    swaying_->setScale(kFlinchScale);
    engine_.scope().tween(
        swaying_, {.scale = 1, .time = engine_.scaled(kSpringTime), .ease = Ease::OutElastic});
}

void UnitView::breathe(double breath) {
    if (breathes_) {
        figure_->yScale = static_cast<float>(breathingScale(breath));
    }
}

void UnitView::enrage() {
    // Kept as the resting tint as well, so that it outlasts later tremors.
    restingTint_ = kHurtTint;
    figure_->tint = kHurtTint;
}

// Odd ticks hide the body and even ones show it. The number of blinks has to stay odd, so that the
// last tick leaves it hidden as the whole view goes. `onFirstBlink` is called without a test, so
// it must hold a function.
void UnitView::blinkOut(Action onFirstBlink) {
    auto blink = [this, onFirstBlink = std::move(onFirstBlink), tick = 0]() mutable {
        if (++tick == 1) {
            onFirstBlink();
        }
        body_->alpha = tick % 2 == 0 ? 1 : 0;
        if (tick == kBlinks) {
            visible = false;
        }
    };
    engine_.scope().every(engine_.scaled(kBlinkTime), std::move(blink), kBlinks);
}

}  // namespace brimhold::combat
