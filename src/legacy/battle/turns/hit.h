// The one way in which attacks, counterattacks and skills change a unit's HP, and how that shows.
#pragma once

#include "engine/time/task.h"

namespace brimhold::legacy::battle {

class Unit;
struct Skill;

struct Hit {
    double dmg = 0;  // Before defence. 0 or less heals.
    Unit& attacker;
    const Skill* skill = nullptr;  // None for a normal hit.
    Action onNumberGone{};
};

void hit(Unit& target, const Hit& blow);

}  // namespace brimhold::legacy::battle
