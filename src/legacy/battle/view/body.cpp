/*
 * Plays the poses of a figure and guards the blow of a strike, which has to run exactly once. The
 * pose animation and interrupt() share the pending blow, and whichever comes first empties it.
 */
#include "legacy/battle/view/body.h"

#include <cmath>
#include <utility>

#include "combat/units/placement.h"
#include "data/player_data.h"

namespace brimhold::legacy::battle {
namespace {

constexpr float kFittedFeetY = 105;
// Both tables of times reach the end of this pose after 300 ms: 150 + 50 + 100 and 150 + 100 + 50.
constexpr int kBlowPose = 3;
constexpr int kBlinks = 13;
constexpr Millis kBlinkTime = 100;

Action onlyOnce(std::shared_ptr<Action> blow) {
    return [blow = std::move(blow)] {
        // Emptied before it runs, so an action that starts another strike does not leave itself
        // pending.
        if (const Action action = std::exchange(*blow, nullptr)) {
            action();
        }
    };
}

}  // namespace

PlayOptions strikePoses(const StrikeTimes& times, Action fc) {
    return {.endFrame = static_cast<int>(times.size()),
            .speedFrame = {times.begin(), times.end()},
            .endImgFrame = kRestPose,
            .fcFrame = kBlowPose,
            .fc = std::move(fc)};
}

Body::Body(Game& game, std::string_view img, int poses)
    : Widget(game),
      ground_(addGroup()),
      figure_(add<FrameAnimation>(game, FrameAnimationOptions{.img = poseNames(img, poses)})),
      fitting_(combat::barFitting(img, combat::StatType::Ordinary, game.data.specs.getShadows())) {
    // Puts the origin at the feet, half a height below the middle, so that scaling in breathe()
    // leaves them in place.
    y = figure_->height() / 2;
    ground_->y = -y;
    figure_->y = -y;
}

Point Body::barFitting() const {
    // A zero fitting means that the figure is unknown and moves nothing. Otherwise a figure 240
    // high has its feet at 120, and its bars go 15 lower.
    return fitting_ == Point{} ? fitting_ : fitting_ + Point{0, y - kFittedFeetY};
}

void Body::breathe(double phase) {
    // Swings between 0.96 and 1 of the full height.
    yScale = static_cast<float>((std::sin(phase) * 2 + 98) / 100);
}

void Body::hold(int pose) {
    interrupt();
    figure_->play({.startFrame = pose});
}

void Body::strike(const StrikeTimes& times, double speed, Action fc, Action onEnd) {
    interrupt();
    blow_ = std::make_shared<Action>(std::move(fc));
    PlayOptions options = strikePoses(times, onlyOnce(blow_));
    options.speed = speed;
    options.endFc = std::move(onEnd);
    figure_->play(std::move(options));
}

void Body::interrupt() {
    if (blow_ && *blow_) {
        // The blow comes from a timer and not within this call, so the new pose or strike is set
        // up first.
        scope().after(0, onlyOnce(std::move(blow_)));
    }
}

void Body::blinkOut(Action onFirstBlink, Action onGone) {
    const auto blink = [=, this, tick = 0]() mutable {
        // Odd ticks hide the figure. The last, the 13th, is odd, so it stays hidden.
        alpha = ++tick % 2 == 0 ? 1 : 0;
        if (tick == 1 && onFirstBlink) {
            onFirstBlink();
        } else if (tick == kBlinks) {
            onGone();
        }
    };
    scope().every(kBlinkTime, blink, kBlinks);
}

}  // namespace brimhold::legacy::battle
