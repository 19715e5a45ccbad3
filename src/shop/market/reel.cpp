/*
 * Slides a strip of drawn values through a clipped window and stops it on a result that the caller
 * already knows; the decoys are only scenery. spin() adds a strip without clearing an earlier one,
 * so empty() belongs between two spins.
 */
#include "shop/market/reel.h"

#include "core/random.h"
#include "engine/time/timeline.h"

namespace brimhold::shop {
namespace {

constexpr Size kClipSize{90, 90};
constexpr int kCells = 20;
constexpr float kCellPitch = 146;
// Twenty cells of 146 make 2920. The result is drawn 2920 down the strip, so moving the strip to
// -2920 brings it to the window. The spin first runs on to -2940 and then bounces back.
constexpr float kRestY = -kCells * kCellPitch;
constexpr float kOvershoot = 20;
constexpr Millis kSpinTime = 1000;
constexpr Millis kBounceTime = 200;

}  // namespace

Reel::Reel(Game& game, Point at, std::string_view idleImage, DrawCell drawCell)
    : Widget(game, at), drawCell_(drawCell) {
    canvas().image("images/icon/box_take_item.png");
    idle_ = canvas().image(idleImage);
    clip_ = canvas().on(add<Container>(Point{}, kClipSize));
    // The strip is cut off square, and the box has round corners.
    canvas().image("images/icon/gacha_reel_rim.png");
}

void Reel::spin(std::span<const double> decoys, double result, Action onStop) {
    idle_->visible = false;
    const Canvas strip = clip_.group();
    // Cell 0 stays blank, so the window starts empty and 19 decoys pass.
    for (int cell = 1; cell < kCells; ++cell) {
        drawCell_(strip.group({0, kCellPitch * cell}), game_.random.pick(decoys));
    }
    drawCell_(strip.group({0, -kRestY}, "result"), result);
    Timeline(scope())
        .tween(strip, {.y = kRestY - kOvershoot, .time = kSpinTime, .ease = Ease::OutExpo})
        .tween(strip, {.y = kRestY, .time = kBounceTime, .ease = Ease::OutBounce})
        .then(std::move(onStop))
        .play();
}

void Reel::empty() {
    clip_->removeChildren();
    idle_->visible = true;
}

}  // namespace brimhold::shop
