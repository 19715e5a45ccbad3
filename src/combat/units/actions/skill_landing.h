// What a cast does to one of its targets, and how its action ends after the last.
#pragma once

#include "combat/units/unit.h"

namespace brimhold::combat {

struct Landing {
    const SkillSpec* skill = nullptr;
    Unit* attacker = nullptr;
    Unit* target = nullptr;
    int n = 1;            // The target's place in the cast, from 1.
    bool finish = false;  // It is the last.
    ActionId action = ActionId::None;
};

// A skill that damages, heals or gives MP.
void goSkill(const Landing& landing);
// A skill that leaves an effect.
void buff(const Landing& landing);

}  // namespace brimhold::combat
