// Which skill a fighter that plays by itself asks for.
#pragma once

#include <optional>

#include "combat/rules/fighter.h"

namespace brimhold::combat {

// A skill that waits to be cast. Each side has at most one.
struct SkillPick {
    BattleSkill* skill = nullptr;
    Fighter* attacker = nullptr;
};

struct AutoChoice {
    SkillPick pick;
    bool shown = false;  // An urgent heal is queued without a word.
};

// When an ally is badly hurt the pick may be the heal of any ally who can cast, unless a curse
// turns healing against all who need it. A confused fighter takes the other side for its allies,
// and may so ask the enemy to heal itself.
std::optional<AutoChoice> chooseAutoSkill(Fighter& chooser, const Fighters& everyone,
                                          Random& random);

}  // namespace brimhold::combat
