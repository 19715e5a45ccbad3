/*
 * Lights up a unit's turn, its skills and the blows it takes. Each picture is made once with
 * opacity 0; play sets its countdown, and update turns the share of time left into opacity, size
 * and, for the turn flash, rotation. The pieces depend on being updated regularly: that is also
 * what ends them and, for the turn flash, what runs the action waiting for its end.
 */
#include "proto/looks/flashes.h"

#include <fmt/core.h>

#include "proto/looks/vectors.h"

namespace brimhold::proto {
namespace {

constexpr Millis kFlashTime = 300;
constexpr Millis kHitFlashTime = 200;
constexpr float kTurnFlashAlpha = 0.5F;
constexpr float kSpellFlashShape = 0.6F;  // Its height by its width.
constexpr float kPopScale = 2;
constexpr float kPopShrink = 0.6F;

constexpr Size kSparkSize{80, 80};
constexpr Millis kSparkTime = 350;
constexpr int kSparkExtraTime = 150;
constexpr float kSparkOffset = 10;
constexpr int kSparkAngleRightwards = 150;
constexpr int kSparkAngleLeftwards = -30;
constexpr int kSparkSpread = 45;

std::string sparkPicture(Job job) {
    // A job outside the range from Warrior to Cleric takes the picture of the nearer end.
    return fmt::format("images/effect/hitFx{}.png",
                       codeOf(std::clamp(job, Job::Warrior, Job::Cleric)));
}

}  // namespace

Flash::Flash(Handle<Image> image) : image_(std::move(image)) {
    image_->alpha = 0;
}

TurnFlash::TurnFlash(Workshop& workshop, Group& parent)
    : Flash(workshop.art.image(parent, "images/effect/effect_me_turn.png")) {}

// Playing again before the end replaces the waiting action, and the earlier one is not run.
void TurnFlash::play(Action onEnd) {
    fade_.play(kFlashTime);
    onEnd_ = std::move(onEnd);
}

void TurnFlash::update(Millis ms) {
    // Opacity starts at 0.5 and falls to 0, so the picture shrinks from 1.5 times its size to 1
    // while it turns back to no rotation.
    const float alpha = fade_.step(ms) * kTurnFlashAlpha;
    image_->alpha = alpha;
    image_->setScale(1 + alpha);
    image_->rotation = degrees(alpha);
    if (fade_.isOver() && onEnd_) {
        // The action is taken out before it is called, so it runs once, and it may itself call
        // play with a new action without that being cleared.
        std::exchange(onEnd_, nullptr)();
    }
}

HitFlash::HitFlash(Workshop& workshop, Group& parent)
    : Flash(workshop.art.image(parent, "images/effect/hit_effect_1.png")) {}

void HitFlash::play(Millis startdelay) {
    fade_.play(kHitFlashTime, startdelay);
}

void HitFlash::update(Millis ms) {
    // The peak opacity is 200 / 300, or two thirds, so the scale falls from five sixths to a half.
    image_->alpha = fade_.step(ms) * static_cast<float>(kHitFlashTime / kFlashTime);
    image_->setScale((1 + image_->alpha) / 2);
}

SpellFlash::SpellFlash(Workshop& workshop, Group& parent)
    : Flash(workshop.art.image(parent, "images/effect/hit_effect_2.png")) {}

void SpellFlash::play(Random& random) {
    fade_.play(kFlashTime);
    image_->rotation = static_cast<float>(random.between(0, 180));
}

void SpellFlash::update(Step step) {
    image_->alpha = fade_.step(step.ms);
    // Grows the current width by a pixel for each frame unit. The return to natural size once
    // unseen matters: without it, the next flash would start from the size the last one reached.
    const double width = image_->width() + step.frames;
    image_->setSize(image_->alpha > 0 ? Size{width, width * kSpellFlashShape}
                                      : image_->naturalSize());
}

SkillPop::SkillPop(Workshop& workshop, Group& parent, int skill_img, float y)
    : Flash(workshop.art.serverImage(parent, combat::skillIconName(skill_img), {.at = {0, y}})) {
    image_->name = "skill_pop";
}

void SkillPop::play() {
    fade_.play(kFlashTime);
}

void SkillPop::update(Millis ms) {
    image_->alpha = fade_.step(ms);
    // Shrinks from 2 times to 2 * (1 - 0.6) = 0.8 times as it fades.
    image_->setScale(kPopScale * (1 - kPopShrink * (1 - image_->alpha)));
}

HitSparks::HitSparks(Workshop& workshop, Group& parent) : workshop_(workshop) {
    for (Spark& spark : sparks_) {
        spark.image = workshop.art.image(parent, sparkPicture(Job::Warrior),
                                         {.alpha = 0, .blend = Blend::Add, .anchor = {1, 1}});
    }
}

void HitSparks::play(Job attackerJob, Point normal, Millis startdelay) {
    Random& random = workshop_.random;
    for (Spark& spark : sparks_) {
        // The last one flies back at the attacker.
        const int angle = (normal.x < 0 ? kSparkAngleLeftwards : kSparkAngleRightwards) +
                          (&spark == &sparks_.back() ? 180 : 0);
        // Chosen at each play because attackers differ; the picture from the constructor only
        // fills the image until then.
        spark.image->setTexture(workshop_.art.texture(sparkPicture(attackerJob)));
        spark.image->setPosition(normal * kSparkOffset);
        spark.image->rotation =
            static_cast<float>(angle + random.between(-kSparkSpread, kSparkSpread));
        // Each spark draws its own extra time, so the three do not go out together.
        spark.fade.play(kSparkTime + random.between(1, kSparkExtraTime), startdelay);
    }
}

void HitSparks::update(Millis ms) {
    for (Spark& spark : sparks_) {
        spark.image->alpha = spark.fade.step(ms);
        // The side doubles from 80 to 160 while the spark fades.
        spark.image->setSize(scaled(kSparkSize, 2 - spark.image->alpha));
    }
}

}  // namespace brimhold::proto
