// The cast of a queued skill, up to the moment at which it is applied to its targets.
#pragma once

namespace brimhold::legacy::battle {

class Unit;
struct Skill;

// For a moment at which no action plays. A cast that is refused leaves its skill in the queue.
void useSkill(Unit& caster, Skill& skill);

}  // namespace brimhold::legacy::battle
