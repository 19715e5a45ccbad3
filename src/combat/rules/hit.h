// One hit of a basic attack or a skill: from the raw amount to the change that the target takes.
#pragma once

#include "combat/rules/fighter.h"
#include "combat/rules/vitals.h"

namespace brimhold::combat {

struct Hit {
    Fighter& attacker;
    double dmg = 0;                    // Positive for damage, negative for healing.
    const SkillSpec* skill = nullptr;  // None for a basic attack.
};

// What the caller has to apply and to show. The flags are in the order in which they happen.
struct HitOutcome {
    bool combo = false;
    bool boosted = false;  // By a combo or by the job advantage.
    bool defenceBreak = false;
    bool gaugeBreak = false;
    bool harmful = false;  // The raw amount was damage.
    bool stunResisted = false;
    EffectId stun = EffectId::None;   // The stun that the hit left on the target.
    std::optional<double> reflected;  // HP that the attacker loses.

    // After a block nothing below is set.
    bool blocked = false;
    double lifeSteal = 0;  // HP that the attacker gains.
    bool critical = false;
    Vital vital = Vital::Hp;
    double loss = 0;  // The target's; negative for a gain.
    double shakeFactor = 0;
};

// Settles the hit. It changes both fighters' counter and combo, and the target's gauge and effects,
// but nobody's HP or MP.
HitOutcome resolveHit(Fighter& target, const Hit& hit, BattleType battleType, Random& random);

// Whether the target evades a basic attack. The stunned cannot.
bool dodgesAttack(const Fighter& target, const Fighter& attacker, Random& random);

// The same for a damage skill, whose chance has no upper limit.
bool dodgesSkill(const Fighter& target, const Fighter& caster, const SkillSpec& skill,
                 Random& random);

}  // namespace brimhold::combat
