/*
 * Shows short-lived signs on a unit: numbers, words, flashes and healing sparkles. The numbers and
 * pictures go to Field::play() or spring(), which remove them at the end, so the caller has
 * nothing to clear away. Sparkles work differently: a widget emits particles on a timer, steps
 * them in each frame and removes itself after the last. Positions are relative to the unit, with
 * negative y above its origin.
 */
#include "legacy/battle/view/signs.h"

#include <cmath>

#include "shell/toolkit/sheets.h"
#include "shell/toolkit/widget.h"

namespace brimhold::legacy::battle {
namespace {

constexpr float kNumberTop = -140;
constexpr Millis kNumberTime = 500;

constexpr int kSparkles = 30;
constexpr int kMarkedSparkle = 15;
constexpr Millis kSparkleGap = 10;
constexpr double kSparkleTicks = 20;
constexpr double kSparkleSpin = 6;

// Removes itself when its last sparkle has faded.
class Sparkles : public Widget {
public:
    Sparkles(Field& field, Crosses crosses, Action done)
        : Widget(field.game()),
          field_(field),
          cross_(crosses == Crosses::Blue ? "images/effect/cross_blue.png"
                                          : "images/effect/cross.png"),
          done_(std::move(done)),
          particles_(add<combat::ParticleGroup>(field.random().fork())) {
        const auto emitOne = [this] { emit(); };
        // At speed 2 the gap is 5 ms, and the 30 sparkles are out in about 150 ms.
        scope().every(field.scaled(kSparkleGap), emitOne, kSparkles);
        scope().eachFrame([this] { step(); });
    }

private:
    void emit() {
        Random& random = field_.random();
        // The count goes up here, once for each sparkle, and the 15th alone takes a copy of done_.
        // As all sparkles get the same life, they fade in the order in which they came, so its end
        // means that half are gone.
        const auto rise =
            [done = ++emitted_ == kMarkedSparkle ? done_ : nullptr](combat::Particle& sparkle) {
                sparkle.look.at.y -= static_cast<float>(sparkle.pw);
                sparkle.look.rotation += kSparkleSpin;
                if (--sparkle.live <= 0 && done) {
                    done();
                }
            };
        // At speed 3 the life is 20 / 3, rounded up to 7, plus 1, which makes 8.
        particles_->emit({.picture = random.between(1, 3) == 1
                                         ? field_.art().picture(kCommonEffectSheet, "twinkle")
                                         : field_.art().picture(cross_),
                          .look = {.at = {random.between(-39, 40), random.between(60, 90)},
                                   .scale = random.between(3, 11) / 10.0,
                                   .blend = Blend::Add},
                          .pw = static_cast<double>(random.between(6, 9)),
                          // It goes in the frame after the one that used up its life.
                          .live = std::ceil(field_.scaled(kSparkleTicks)) + 1,
                          .update = rise});
    }

    void step() {
        particles_->step();
        // The count is needed too: the group is also empty before the first sparkle, and removal
        // then would cut off the rest.
        if (emitted_ == kSparkles && particles_->particles().empty()) {
            remove();
        }
    }

    Field& field_;
    std::string_view cross_;
    Action done_;
    Handle<combat::ParticleGroup> particles_;
    int emitted_ = 0;
};

}  // namespace

void raiseNumber(Field& field, Group& unit, double change) {
    field.spring(num({field.game(), unit}, change), {.y = kNumberTop, .time = kNumberTime});
}

void tossNumber(Field& field, Group& unit, double change, Millis time, bool blue) {
    const Canvas number = num({field.game(), unit}, change, {}, blue);
    number->setScale(kSeedScale);
    const Point to{field.random().between(-30, 30), -field.random().between(120, 200)};
    field.spring(number, {.x = to.x, .y = to.y, .scale = 1, .time = time});
}

void showTurnSign(Field& field, Group& unit, Millis time, Action onEnd) {
    field.spring(field.art().image(unit, "images/effect/iamAttack.png", {.scale = kSeedScale}),
                 {.y = kHead.y, .scale = 2, .time = time, .onComplete = std::move(onEnd)});
}

void showStamp(Field& field, Group& unit, std::string_view path, Millis time, Action onEnd) {
    field.spring(field.art().image(unit, path, {.at = kHead, .scale = 4}),
                 {.scale = 1, .time = time, .onComplete = std::move(onEnd)});
}

Handle<Image> showImpact(Field& field, Group& unit, Millis time) {
    const Handle<Image> swirl =
        field.art().image(unit, "images/icon/dungeon_icon.png", {.scale = kSeedScale});
    field.play(swirl, {.scale = 1, .rotation = 360, .alpha = 0.4F, .time = time});
    field.play(
        field.art().frame(unit, kCommonEffectSheet, "attack", {.scale = 3.5, .blend = Blend::Add}),
        {.rotation = 20, .alpha = 0.2F, .time = time});
    // The tween removes the swirl after `time`, also when the caller still holds it.
    return swirl;
}

void showSparkles(Field& field, Group& unit, Crosses crosses, Action done) {
    unit.add<Sparkles>(field, crosses, std::move(done));
}

}  // namespace brimhold::legacy::battle
