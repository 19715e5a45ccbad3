/*
 * Flies one glowing ball from a shooter to a target and leaves a trail of fading puffs. launch
 * stores the flight, and update takes it through the start delay, the way across in fly and the
 * landing in land, which runs onHit first and onDone last. Puffs are stepped before the flight is
 * looked at, so the trail goes on fading when the ball is gone.
 */
#include "proto/scenes/magic_ball.h"

namespace brimhold::proto {
namespace {

constexpr Millis kFlightTime = 400;
constexpr float kBallAlpha = 0.3F;
constexpr float kBallSpin = 5;  // Degrees in a frame unit.

constexpr float kPuffScale = 2.5F;
constexpr float kPuffFall = 0.1F;  // Pixels in a frame unit.
constexpr int kShortestPuffLife = 500;
constexpr int kLongestPuffLife = 1000;
constexpr int kFastestPuffSpin = 5;

}  // namespace

MagicBall::MagicBall(Workshop& workshop, Group& layer) : random_(workshop.random) {
    for (Puff& puff : puffs_) {
        puff.image = workshop.art.image(layer, "images/effect/puff_white.png",
                                        {.scale = kPuffScale, .alpha = 0, .blend = Blend::Add});
    }
    ball_ = workshop.art.image(layer, "images/effect/effect_me_turn.png",
                               {.alpha = kBallAlpha, .blend = Blend::Add});
    ball_->name = "magic_ball";
    ball_->visible = false;
}

void MagicBall::launch(BallFlight flight) {
    start_ = flight.shooter->place();
    // The course is fixed here, so a target that moves later does not bend it.
    offset_ = flight.target->place() - start_;
    elapsed_ = 0;
    flight.shooter->originalGroup->insert(*ball_);
    ball_->setPosition(start_);
    ball_->visible = true;
    flight_ = std::move(flight);
}

void MagicBall::update(Step step) {
    updatePuffs(step);
    if (!flight_) {
        return;
    }
    // The ball already shows at the shooter while it waits. With a delay of 300 and steps of 16
    // ms, the 19th step uses the delay up and the 20th is the first to move the ball.
    if (flight_->startDelay > 0) {
        flight_->startDelay -= step.ms;
        return;
    }
    pumpStack_ += step.ms;
    // One puff a step at most, and the surplus is dropped: at an interval of 15, a step of 40 ms
    // still gives one puff.
    if (pumpStack_ >= flight_->pumpInterval) {
        pumpStack_ = 0;
        emitPuff();
    }
    ball_->rotation += kBallSpin * static_cast<float>(step.frames);
    elapsed_ += step.ms;
    if (elapsed_ < kFlightTime) {
        fly();
    } else {
        land(step.ms);
    }
}

void MagicBall::fly() {
    ball_->setPosition(start_ + offset_ * static_cast<float>(elapsed_ / kFlightTime));
    const Unit& shooter = *flight_->shooter;
    // The ball is drawn in the row of the side it is over, so that it is layered with the units
    // there.
    const Unit& nearer = shooter.isAcrossMiddle(ball_->position()) ? *flight_->target : shooter;
    nearer.originalGroup->insert(*ball_);
}

void MagicBall::land(Millis ms) {
    ball_->visible = false;
    // land runs again on each step until afterDelay is used up. Swapping the callback for null
    // makes the hit count once.
    if (flight_->onHit) {
        std::exchange(flight_->onHit, nullptr)();
    }
    flight_->afterDelay -= ms;
    if (flight_->afterDelay <= 0) {
        // The flight is emptied before onDone runs, because onDone may launch the next one, and
        // clearing afterwards would wipe that out.
        std::exchange(flight_, std::nullopt)->onDone();
    }
}

void MagicBall::updatePuffs(Step step) {
    const auto frames = static_cast<float>(step.frames);
    for (Puff& puff : puffs_) {
        puff.image->alpha = puff.fade.step(step.ms);
        puff.image->rotation += puff.spin * frames;
        puff.image->y += kPuffFall * frames;
    }
}

// While every puff is in the air, the ball flies on without.
void MagicBall::emitPuff() {
    const auto puff = std::ranges::find_if(puffs_, [](const Puff& p) { return p.fade.isOver(); });
    if (puff == puffs_.end()) {
        return;
    }
    puff->fade.play(random_.between(kShortestPuffLife, kLongestPuffLife));
    puff->spin = static_cast<float>(random_.between(1, kFastestPuffSpin));
    puff->image->setPosition(ball_->position());
    ball_->parent()->insert(*puff->image);
}

}  // namespace brimhold::proto
