// A unit's skill, from its checks and its price to the last target that it reaches.
#pragma once

#include "combat/units/unit.h"

namespace brimhold::combat {

// Starts the cast, which ends `action` when it is over. A caster that cannot cast loses its pick.
void useSkill(Unit& caster, BattleSkill& skill, ActionId action);

}  // namespace brimhold::combat
