/*
 * Sends twenty meteors from one point in the sky to random targets, each with a mark that springs
 * open on its target. A meteor that arrives sets off explode, which plays a fireball and throws
 * sparks. The fireball's end shows the damage and removes both fireball and meteor. All explosions
 * share the one particle group that create makes and steps in every frame, so create has to run
 * first.
 */
#include "legacy/effects/effect_test_page.h"

#include <fmt/core.h>

#include <cmath>

#include "combat/presentation/spray.h"
#include "common/widgets/frame_animation.h"
#include "core/numbers.h"
#include "legacy/effects/ballistic.h"
#include "shell/toolkit/motion.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::legacy {
namespace {

constexpr Point kButton{500, 500};
constexpr Size kButtonSize{100, 50};

constexpr int kMeteors = 20;
constexpr Box kTargetArea{200, 300, 300, 500};
constexpr Point kSky{2000, -1000};
constexpr Millis kRingGap = 10;
constexpr Millis kRingTime = 1000;

constexpr int kFireballFrames = 12;
constexpr Millis kFireballTime = 200;
constexpr float kDamageRise = 200;
constexpr Millis kDamageTime = 500;

// In frames, and pixels a frame.
constexpr int kSparkLife = 90;
constexpr Point kSparkDrift{1, -6};
constexpr double kSparkGravity = 0.6;

}  // namespace

void EffectTestPage::create() {
    // This one stays hidden; each explosion adds a fireball of its own.
    addFireball({})->visible = false;
    canvas().button(canvas().rect(kButton, kButtonSize), [this] { sendShower(); },
                    {.bounce = false, .name = "shower"});
    sparks_ = canvas()->add<combat::ParticleGroup>(game_.random.fork());
    sparks_->name = "sparks";
    scope().eachFrame([this] { sparks_->step(); });
}

// The numbers in the paths are padded to three digits, from 001 to 012.
Handle<FrameAnimation> EffectTestPage::addFireball(Point at) {
    FrameAnimationOptions options{.shipped = true};
    for (int frame = 1; frame <= kFireballFrames; ++frame) {
        options.img.push_back(fmt::format("images/effect/fireball_{:03}.PNG", frame));
    }
    const Handle<FrameAnimation> fireball = canvas()->add<FrameAnimation>(game_, options, at);
    fireball->name = "fireball";
    return fireball;
}

void EffectTestPage::sendShower() {
    Random& random = game_.random;
    for (int i = 1; i <= kMeteors; ++i) {
        const Point target{random.between(toInt(kTargetArea.left), toInt(kTargetArea.right)),
                           random.between(toInt(kTargetArea.top), toInt(kTargetArea.bottom))};
        // Only the marks are staggered, from 10 ms for the first to 200 ms for the last. The
        // meteors all set out in the same call and differ in speed and distance.
        markTarget(target, kRingGap * i);
        sendMeteor(target);
    }
}

void EffectTestPage::markTarget(Point target, Millis delay) {
    // The mark grows from a tenth of its size to full width but half height, so it looks flat on
    // the ground. It goes when its own tween ends, whether or not the meteor has landed.
    scope().tween(canvas().image("images/icon/target.png", target, {.scale = 0.1F}),
                  {.xScale = 1,
                   .yScale = 0.5F,
                   .time = kRingTime,
                   .delay = delay,
                   .ease = Ease::OutElastic,
                   .removeAtEnd = true});
}

void EffectTestPage::sendMeteor(Point target) {
    const Handle<Image> meteor =
        canvas().image("images/icon/Boob.png", kSky, {.scale = 0.5F, .name = "meteor"});
    // The completion holds the meteor's handle, because explode reads the place of impact from it
    // and removes it later.
    game_.motion.move(scope(), meteor,
                      {.to = target,
                       .speed = static_cast<float>(game_.random.between(10, 15)),
                       .rt = static_cast<float>(game_.random.between(1, 20)),
                       .onComplete = [this, meteor] { explode(meteor); }});
}

void EffectTestPage::explode(const Handle<Image>& meteor) {
    const Point at = meteor->position();
    const Handle<FrameAnimation> fireball = addFireball(at);
    // The new fireball was added after the sparks' group and would cover it, so the group is
    // raised again at each explosion.
    sparks_->toFront();
    for (int sparks = game_.random.between(2, 3); sparks > 0; --sparks) {
        throwSpark(at);
    }
    fireball->play({.endFrame = kFireballFrames,
                    .speedFrame = {kFireballTime},
                    .endFc = [this, at, fireball, meteor] {
                        showDamage(at);
                        fireball->remove();
                        meteor->remove();
                    }});
}

void EffectTestPage::showDamage(Point at) {
    const Canvas damage = num(canvas(), game_.random.between(10, 20), at);
    damage->name = "damage";
    scope().tween(damage, {.y = at.y - kDamageRise,
                           .time = kDamageTime,
                           .ease = Ease::OutElastic,
                           .removeAtEnd = true});
}

void EffectTestPage::throwSpark(Point at) {
    Random& random = game_.random;
    // A whole number of radians, so there are thirty possible directions, spread over nearly five
    // turns.
    const int radians = random.between(1, 30);
    const double speed = random.between(10, 15);
    const Point velocity{speed * std::cos(radians), speed * std::sin(radians)};
    // The drift lifts each spark by 6 a frame while the fall grows by 0.6 a frame, so the two
    // cancel out in the 10th frame (0.6 * 10) and the fall wins from then on. The spark's speed is
    // also its turn, so faster sparks spin faster.
    sparks_->emit({.picture = art_.picture(combat::picture::kSpark),
                   .look = {.at = at, .scale = 0.1 * random.between(1, 10)},
                   .live = kSparkLife,
                   .rt = speed,
                   .update = ballistic(velocity + kSparkDrift, kSparkGravity)});
}

}  // namespace brimhold::legacy
