// The active effects that blows, skills and pets leave, and what they do while they last.
#pragma once

#include "legacy/battle/rules/fighter.h"

namespace brimhold::legacy::battle {

ActiveEffect faintEffect();
ActiveEffect burnEffect(const Special& special);
ActiveEffect effectOf(const Skill& skill, const Fighter& caster, Random& random);
ActiveEffect petPoison(double p_att);
ActiveEffect petHaste();

// A percentage counts from the value that the effects before it in this update have left. So a
// haste that acts after a stun still moves the gauge.
void applyStatCodes(Fighter& carrier, const ActiveEffect& effect);

}  // namespace brimhold::legacy::battle
