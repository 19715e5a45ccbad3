// What a unit of the turn-based engine does to others: its attack, its cast, and how both land.
#pragma once

#include "engine/time/task.h"
#include "legacy/battle/rules/records.h"

namespace brimhold::legacy::battle {

class Unit;

// A normal attack: the sign, the walk up, the blow, the walk home, and the counterattacks after it.
// The caller holds the attack lock, which the end of the action releases. Without a target it ends
// at once.
void chooseTarget(Unit& attacker, Unit* target);

// The cast of a queued skill, up to the moment at which it is applied to its targets. It is for a
// moment at which no action plays. A cast that is refused leaves its skill in the queue.
void useSkill(Unit& caster, Skill& skill);

struct Hit {
    double dmg = 0;  // Before defence. 0 or less heals.
    Unit& attacker;
    const Skill* skill = nullptr;  // None for a normal hit.
    Action onNumberGone{};
};

// The one way in which attacks, counterattacks and skills change a unit's HP, and how that shows.
void hit(Unit& target, const Hit& blow);

// Its look is the shower that comes before the skill is applied.
inline constexpr int kMeteorImage = 20;
// Of the reflecting shield, which may also keep its carrier from counterattacking.
inline constexpr int kShieldImage = 9;

// A skill's arrival at one target: its dodge, its look, its strike and its finish step.
struct Landing {
    const Skill& skill;
    Unit& attacker;
    bool finish = false;  // This is the cast's last target.
};

// For a skill that only hits or heals, and for one that leaves an effect.
void goSkill(Unit& target, const Landing& landing);
void buff(Unit& target, const Landing& landing);

// The caster's share of a finish step: it stands at home again, and the lock will be released.
void finishCast(Unit& caster, bool isLastTarget);

}  // namespace brimhold::legacy::battle
