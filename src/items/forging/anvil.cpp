/*
 * Draws the anvil, the pick and the hammer, and moves them with tweens. A blow is swing(), then
 * land(), then raise(), which returns the hammer to the pose the constructor gave it. None of them
 * waits for another or starts it: the caller has to time them by the constants of the class.
 */
#include "items/forging/anvil.h"

#include "shell/particles/particles.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::items {
namespace {

constexpr Point kAnvil{-35, 92};
constexpr Point kPick{-128, -8};
constexpr Point kGrip{162, -128};
constexpr Point kGripOnHammer{0.85, 0.38};
constexpr float kRaisedAngle = 100;
constexpr float kHammerDrop = 55;
constexpr float kPickJump = 20;
constexpr float kAnvilDip = 5;

}  // namespace

Anvil::Anvil(Game& game, Point at) : Widget(game, at) {
    const Canvas view = canvas();
    anvil_ = view.image("images/layer/effect_making_02.png", kAnvil);
    pick_ = view.image("images/layer/effect_iron_pick.png", kPick);
    puff_ = view.image("images/effect/puff_fire.png", {}, {.alpha = 0});
    puff_->blend = Blend::Add;
    // Anchored at its grip, the hammer turns about the hand that would hold it instead of about
    // its middle.
    hammer_ = view.image("images/layer/effect_making_03.png", kGrip, {.anchor = kGripOnHammer});
    hammer_->rotation = kRaisedAngle;
    flash_ = view.image("images/layer/effect_making_01.png", {}, {.alpha = 0});
    flash_->blend = Blend::Add;
}

void Anvil::swing() {
    // The drop ends after 200 ms, the moment for which land() is meant, while the turn bounces on
    // until 500 ms. They are separate tweens because their times and easings differ.
    scope().tween(hammer_, {.rotation = 0, .time = kSwingTime, .ease = Ease::OutBounce});
    scope().tween(hammer_, {.y = kGrip.y + kHammerDrop, .time = kLandsAfter, .ease = Ease::InQuad});
}

void Anvil::land() {
    game_.sound.ePlay("Made_metal_hit");
    throwSparks();

    // The flash and the puff are put back to their starting size and alpha before their tweens,
    // because the last blow left them large and transparent.
    flash_->setScale(0.3F);
    flash_->alpha = 1;
    scope().tween(flash_, {.scale = 3, .alpha = 0, .time = 200, .ease = Ease::InOutCubic});
    puff_->setScale(1);
    puff_->alpha = 1;
    puff_->rotation = static_cast<float>(game_.random.between(0, 360));
    scope().tween(puff_, {.scale = 4, .alpha = 0, .time = 400, .ease = Ease::InOutQuad});
    // The pick is set 20 higher at once and bounces back down, and the anvil is pushed 5 lower and
    // springs up. Both return to fixed places, so repeated blows do not make them drift.
    pick_->y = kPick.y - kPickJump;
    scope().tween(pick_, {.y = kPick.y, .time = 400, .ease = Ease::OutBounce});
    anvil_->y = kAnvil.y + kAnvilDip;
    scope().tween(anvil_, {.y = kAnvil.y, .time = 200, .ease = Ease::OutBack});
}

void Anvil::raise() {
    scope().tween(hammer_, {.rotation = kRaisedAngle, .time = kRaiseTime, .ease = Ease::InOutBack});
    scope().tween(hammer_, {.y = kGrip.y, .time = kRaiseTime, .ease = Ease::OutBack});
}

void Anvil::throwSparks() {
    // The show strikes many times, and without this the emitters of earlier blows would pile up on
    // the canvas.
    sparks_.remove();
    sparks_ = newFlow(canvas(), {},
                      {.look = {.imageSheet = wholePicture(game_, "images/effect/spark2.png"),
                                .scale = {0.7, 0.7},
                                .scaleVar = 0.5F,
                                .blendMode = Blend::Add},
                       .angle = -90,
                       .randomTurnRange = 2,
                       .angleSpread = 180,
                       .offsetAngle = 90,
                       .velocity = 10,
                       .randomVelocity = 5,
                       .bombCount = 10,
                       .life = 2});
}

}  // namespace brimhold::items
