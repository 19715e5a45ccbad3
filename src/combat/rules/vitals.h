// How HP and MP change, and what comes back by itself as time passes.
#pragma once

#include <optional>

namespace brimhold::combat {

struct Fighter;

enum class Vital { Hp = 1, Mp = 2 };

// Takes `loss` from the fighter; a negative loss is a gain, and a loss of 0 costs one point.
// Returns the loss that counted after reversal and sudden death, whole even where it exceeds what
// the fighter had. Returns nothing when the fighter is dead or its heals are blocked.
std::optional<double> applyLoss(Fighter& fighter, Vital vital, double loss);

// Keeps HP and MP between 0 and their maxima.
void clampVitals(Fighter& fighter);

// Runs the regeneration clocks and hands out the steady MP gain. Returns true when the equipment's
// regeneration (t_hp, t_mp) is due, which the caller applies because it is shown.
bool stepRegeneration(Fighter& fighter, double timeUnits);

}  // namespace brimhold::combat
