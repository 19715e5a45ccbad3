// Which skill a unit picks by itself, whom a skill goes for, and what it deals.
#pragma once

#include "legacy/battle/rules/fighter.h"

namespace brimhold::legacy::battle {

// A ready skill that helps when one of `allies` is down to half its HP; else, in `attackPercent` of
// the calls, one of the other ready skills. Null for none.
Skill* pickSkill(Fighter& unit, const Fighters& allies, int attackPercent, Random& random);

enum class Aim { Opponents, Caster, Allies };
Aim aimOf(const Skill& skill);

// The targets in their order, from candidates in slot order. A priority by lot is drawn once, and
// stays in the skill's record.
Fighters chooseSkillTargets(Skill& skill, Fighters candidates, Random& random);

// The MP may go below 0, since a tapped skill is not asked whether it can be paid for.
void payForCast(Skill& skill, Fighter& caster);

// One hit's amount before defence. Negative for a heal.
double skillHitAmount(const Skill& skill, const Fighter& caster, Random& random);

// The dodge of a skill as it lands, against the target's own hit. The chance is capped only for a
// skill that lasts.
bool dodgesOnLanding(const Skill& skill, const Fighter& target, Random& random);

}  // namespace brimhold::legacy::battle
