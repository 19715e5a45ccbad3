// Whom a basic attack, a skill, an accessory special or a pet goes for.
#pragma once

#include "combat/rules/choices/priority.h"
#include "combat/rules/fighter.h"

namespace brimhold::combat {

// The living fighters of one side, by ascending number.
Fighters livingOf(const Fighters& everyone, Side side);

// The first candidate that taunts, a hero's taunt before a pet's; else the first. None of none.
Fighter* chooseByTaunt(const Fighters& candidates);

// None when there is nobody to strike.
Fighter* chooseAttackTarget(const Fighter& attacker, const Fighters& everyone,
                            BattleType battleType, Random& random);

// The targets of a cast in the order in which it reaches them. Empty when there is no candidate.
Fighters chooseSkillTargets(const SkillSpec& skill, Fighter& caster, const Fighters& everyone,
                            BattleType battleType, Random& random);

// The order of accessory specials: their random priority draws one of the other priorities.
void sortByPriority(Priority priority, Fighters& candidates, Random& random);

// All candidates of a pet's skill, in order.
Fighters orderPetTargets(const SkillSpec& skill, Side petSide, const Fighters& everyone,
                         BattleType battleType, Random& random);

}  // namespace brimhold::combat
