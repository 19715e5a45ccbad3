#include "engine/time/pacer.h"

#include <algorithm>

#include "engine/time/clock.h"

namespace brimhold {
namespace {

// After a stall the game slows down rather than racing to catch up.
constexpr Millis kLongestFrame = 15 * kStepTime;
// A step may be taken this early. Without it, the jitter of a 60 Hz monitor would give frames with
// no step and with two in turn.
constexpr Millis kEarly = 2;

}  // namespace

int Pacer::stepsFor(Millis elapsed) {
    owed_ += std::min(elapsed, kLongestFrame);
    int steps = owed_ + kEarly >= kStepTime ? 1 : 0;
    steps = std::max(steps, static_cast<int>((owed_ - kEarly) / kStepTime));
    owed_ -= steps * kStepTime;
    return steps;
}

Millis Pacer::untilNextStep() const {
    return std::max(kStepTime - kEarly - owed_, 0.0);
}

}  // namespace brimhold
