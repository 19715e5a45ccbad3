// What a cast does to its caster and to its targets.
#pragma once

#include "proto/rules/fighter.h"

namespace brimhold::proto {

// Starts the cooldown of that slot, and drops an order that was given for one cast.
void beginCast(Fighter& caster, int slot);

// Hurts, heals or drains the first `targetnum` living targets.
void crowdDamage(const Fighter& caster, const Skill& skill, const Fighters& targets,
                 Random& random);
// Puts the effect on the living among the first `targetnum` targets.
void crowdEffect(const Skill& skill, const Fighters& targets);
// Whichever of the two the skill has.
void applySkill(const Fighter& caster, const Skill& skill, const Fighters& targets, Random& random);

// The effect keeps a pointer to `skill`.
void gettingSpellEffect(Fighter& target, const Skill& skill);

}  // namespace brimhold::proto
