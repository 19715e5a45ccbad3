// A normal attack: the sign, the walk up, the blow, the walk home, and the counterattacks after it.
#pragma once

namespace brimhold::legacy::battle {

class Unit;

// The caller holds the attack lock, which the end of the action releases. Without a target it ends
// at once.
void chooseTarget(Unit& attacker, Unit* target);

}  // namespace brimhold::legacy::battle
