/*
 * Starts a phase once the stack exceeds its time, and empties the stack. The count stops at the
 * table's size: with two phases it runs 0, 1, 2, 2, and from then on coming() keeps giving the
 * last.
 */
#include "battle/rules/sudden_death.h"

#include <algorithm>

namespace brimhold::battle {

bool SuddenDeathPhases::canRun(const std::vector<Phase>& phases) {
    return !phases.empty() &&
           std::ranges::all_of(phases, [](const Phase& phase) { return phase.time > 0; });
}

const SuddenDeathPhases::Phase* SuddenDeathPhases::advance(double& stack) {
    const Phase& phase = coming();
    if (stack <= phase.time) {
        return nullptr;
    }
    stack = 0;
    number_ = std::min(number_ + 1, static_cast<int>(phases_.size()));
    return &phase;
}

const SuddenDeathPhases::Phase& SuddenDeathPhases::coming() const {
    return number_ < std::ssize(phases_) ? phases_[number_] : phases_.back();
}

}  // namespace brimhold::battle
