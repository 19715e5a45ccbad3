// How the frame players are told the times of a run's steps.
#pragma once

#include <cmath>
#include <variant>
#include <vector>

#include "engine/time/task.h"

namespace brimhold::legacy {

// A time for each step, or one for all of them together.
using StepTimes = std::variant<std::vector<Millis>, Millis>;

// A total is shared among `steps`, and each share is rounded up. A list stays as it is.
inline std::vector<Millis> timeOfEachStep(const StepTimes& times, int steps) {
    if (const Millis* total = std::get_if<Millis>(&times)) {
        return steps > 0 ? std::vector(steps, std::ceil(*total / steps)) : std::vector<Millis>();
    }
    return std::get<std::vector<Millis>>(times);
}

}  // namespace brimhold::legacy
