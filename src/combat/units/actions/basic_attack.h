// A unit's basic attack, from the flash of its turn to its return and the counterattack after it.
#pragma once

#include "combat/units/unit.h"

namespace brimhold::combat {

// Starts the attack, which ends `action` when it is over. Without a target it does so at once.
void chooseTarget(Unit& attacker, Unit* target, ActionId action);

}  // namespace brimhold::combat
