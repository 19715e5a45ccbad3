// How active effects are made, resisted, stepped and taken off.
#pragma once

#include <functional>

#include "combat/rules/fighter.h"
#include "combat/rules/vitals.h"

namespace brimhold::combat {

// The stun of a basic hit.
ActiveEffect faintEffect(const Fighter& attacker);
// What the world boss gains when its time has run out.
ActiveEffect enrageEffect(const Fighter& boss);
// The lasting effect of a skill, without damage over time and without a caster.
ActiveEffect effectOf(const SkillSpec& skill);

// The enemies of the nine-hero battles cannot be stunned, silenced or confused.
bool resistsDisabling(const Fighter& target, BattleType battleType);

// Unlike a blow, an effect misses only the stunned, and their own hit rate counts against it.
bool dodgesEffect(const Fighter& target, Category category, Random& random);

// The verdict of the tests that accessory specials and pet skills have to pass.
enum class Resistance {
    None,
    Boss,    // Shown as a bubble.
    Dodged,  // Shown as a miss.
    Immune,  // Not shown.
};

// The bosses that shrug off accessories and pets: all but the raid boss.
bool isResistantBoss(const Fighter& target);

struct BuffOutcome {
    enum class Kind {
        Applied,
        Missed,    // Nothing at all happens to the target.
        Resisted,  // By a boss: the damage part lands at once, without an animation.
        Refused,   // By immunity or a failed stun: the damage part lands as usual.
    };

    Kind kind = Kind::Applied;
    bool onCaster = false;
    EffectId effect = EffectId::None;
};

// Casts an effect skill on one target. A caster's second cast replaces its first; the same effect
// from different casters stacks.
BuffOutcome applyEffectSkill(const SkillSpec& skill, Fighter& caster, Fighter& target,
                             BattleType battleType, Random& random);

// The same from a pet: it passes the bosses' resistance, has no caster to buff and cleanses debuffs
// only. `damage` is the pet's attack, on which the damage over time rests.
BuffOutcome applyPetEffectSkill(const SkillSpec& skill, double damage, Fighter& target,
                                Random& random);

// The raw amount of the hit that comes with an effect skill whose s_dmg is above 0.
double effectSkillAmount(const SkillSpec& skill, const Fighter& caster, Random& random);

// A cleansing heal takes off debuffs and plain stuns.
void cleanseByHeal(Fighter& target);

// Applies a tick of damage or healing over time to the carrier.
using EffectTick = std::function<void(Vital vital, double loss, int image)>;

// Ticks the effects, applies their codes to the freshly reset condition, counts them down and takes
// off those that have run out.
void stepEffects(Fighter& fighter, double timeUnits, const EffectTick& tick);

}  // namespace brimhold::combat
