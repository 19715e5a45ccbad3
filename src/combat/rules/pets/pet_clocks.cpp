/*
 * Advances a pet's gauge and skill charge up to their caps, so that a full clock simply waits.
 * Asking for an action empties that action's clock and marks it pending, which holds the other
 * kind back until finishAction.
 */
#include "combat/rules/pets/pet_clocks.h"

#include <algorithm>

namespace brimhold::combat {
namespace {

constexpr double kWarmUpTime = 60;

}  // namespace

void PetClocks::step(double timeUnits) {
    charge_ = std::min(delay_, charge_ + timeUnits);
    gauge_ = std::min<double>(kFullGauge, gauge_ + timeUnits);
    warmUp_ += timeUnits;
}

double PetClocks::chargeRatio() const {
    // A skill without a delay reads as fully charged, which also avoids a division by zero.
    return delay_ > 0 ? charge_ / delay_ : 1;
}

bool PetClocks::isWarmedUp() const {
    return warmUp_ >= kWarmUpTime;
}

void PetClocks::askForAttack() {
    gauge_ = 0;
    pending_ = Pending::BasicAttack;
}

void PetClocks::askForSkill() {
    charge_ = 0;
    pending_ = Pending::Skill;
}

}  // namespace brimhold::combat
