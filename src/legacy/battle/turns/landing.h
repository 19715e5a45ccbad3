// A skill's arrival at one target: its dodge, its look, its strike and its finish step.
#pragma once

#include "legacy/battle/rules/records.h"

namespace brimhold::legacy::battle {

class Unit;

// Its look is the shower that comes before the skill is applied.
inline constexpr int kMeteorImage = 20;
// Of the reflecting shield, which may also keep its carrier from counterattacking.
inline constexpr int kShieldImage = 9;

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
