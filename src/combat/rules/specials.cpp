/*
 * Rolls an accessory special's chance and works out what it does to its candidates. fireSpecial
 * chooses by category between a buff on the owner, a heal, an effect and damage; the last three go
 * through walk, which visits the candidates in order of priority. Effects are added to the
 * fighters on the way, while heals and damage are only returned.
 */
#include "combat/rules/specials.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/choices/targets.h"
#include "combat/rules/formulas.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

using Strikes = std::vector<SpecialStrike>;

Fighters orderedCandidates(const SkillSpec& skill, Fighter& owner, const Fighters& everyone,
                           Random& random) {
    const bool harmful = categoryOf(skill).isHarmful();
    // The caster-alone type is honoured for harmless skills only; a harmful one still goes to the
    // other side.
    if (!harmful && isForCasterAlone(skill)) {
        return {&owner};
    }
    Fighters candidates = livingOf(everyone, harmful ? opposite(owner.side) : owner.side);
    sortByPriority(static_cast<Priority>(skill.s_first_unit), candidates, random);
    return candidates;
}

// Leaves out s_fixed_dmg. fireSpecial calls this once, so all candidates share the same roll.
double baseAmount(const SkillSpec& skill, const Fighter& owner, Random& random) {
    return std::floor(owner.rollDamage(random) * skill.s_dmg / 100);
}

// The first reason found wins, and the dodge is rolled only for a target that neither of the fixed
// tests protects.
Resistance resistanceOf(const Fighter& target, const SkillSpec& skill, Random& random) {
    if (isResistantBoss(target)) {
        return Resistance::Boss;
    }
    if (target.now.imm) {
        return Resistance::Immune;
    }
    return dodgesEffect(target, categoryOf(skill), random) ? Resistance::Dodged : Resistance::None;
}

void tryEffect(SpecialStrike& strike, const SkillSpec& skill, Random& random) {
    strike.resistance = resistanceOf(*strike.target, skill, random);
    if (strike.resistance == Resistance::None) {
        strike.effect = strike.target->addEffect(effectOf(skill));
    }
}

// Walks the candidates until the special has reached as many as it may.
template <typename Act>
Strikes walk(const Fighters& candidates, const SkillSpec& skill, Act act) {
    Strikes strikes;
    int reached = 0;
    for (Fighter* candidate : candidates) {
        // Tested before a strike is made, so an s_targetnum of 0 or less yields none.
        if (reached >= skill.s_targetnum) {
            break;
        }
        SpecialStrike& strike = strikes.emplace_back(SpecialStrike{.target = candidate});
        // `act` has to clear `reached` for a candidate that should not use up a place; it starts
        // as true.
        act(strike);
        reached += strike.reached ? 1 : 0;
    }
    return strikes;
}

// Resisting passes the effect on: with one target allowed, a first candidate that resists is
// listed with its resistance and the second is tried.
Strikes afflict(const Fighters& candidates, const SkillSpec& skill, Random& random) {
    return walk(candidates, skill, [&](SpecialStrike& strike) {
        tryEffect(strike, skill, random);
        strike.reached = strike.resistance == Resistance::None;
    });
}

Strikes damage(const Fighters& candidates, const SkillSpec& skill, double base, Random& random) {
    return walk(candidates, skill, [&](SpecialStrike& strike) {
        strike.damage = std::floor(afterDefence(base, strike.target->now.def));
        // `base` is captured by reference, so the halving carries over to the next candidate: 100,
        // 50, 25 before defence, and never below 1. The strike's own damage is already set by now.
        if (skill.s_skill == skill_number::kChainLightning) {
            base = std::max(1.0, base / 2);
        }
        if (skill.s_skill == skill_number::kRockslide) {
            // A resisted effect leaves the damage as it is, and the candidate still counts as
            // reached.
            tryEffect(strike, skill, random);
        }
    });
}

Strikes buffOwner(const SkillSpec& skill, Fighter& owner) {
    // If the owner already carries this buff from itself, its time restarts instead of a second
    // copy being stacked. The strike then has no effect id, as no new visual is needed.
    for (ActiveEffect& effect : owner.ab) {
        if (effect.image == skill.s_skill && effect.s_attacker == &owner) {
            effect.duration = skill.s_con;
            effect.left = skill.s_con;
            return {{.target = &owner}};
        }
    }
    ActiveEffect effect = effectOf(skill);
    // Set before the effect is added, because the search above recognises the owner's own buff by
    // it.
    effect.s_attacker = &owner;
    return {{.target = &owner, .effect = owner.addEffect(effect)}};
}

}  // namespace

Strikes fireSpecial(const AccessorySpecial& special, Fighter& owner, const Fighters& everyone,
                    Random& random) {
    // A chance of 30 fires on a roll of 30 and fails on 31.
    if (special.chance < random.between(1, 100)) {
        return {};
    }
    const SkillSpec& skill = special.skill;
    const Category kind = categoryOf(skill);
    if (kind == category::kSelfBuff) {
        return buffOwner(skill, owner);
    }
    if (!kind.isBeneficial() && !kind.isHarmful()) {
        return {};
    }

    const Fighters candidates = orderedCandidates(skill, owner, everyone, random);
    if (kind.isBeneficial()) {
        const double amount = baseAmount(skill, owner, random);
        return walk(candidates, skill, [amount](SpecialStrike& strike) { strike.heal = amount; });
    }
    // A harmful special that lasts leaves its effect and deals no damage. The rockslide is the
    // exception: damage() handles both for it.
    if (skill.s_con > 0 && skill.s_skill != skill_number::kRockslide) {
        return afflict(candidates, skill, random);
    }
    return damage(candidates, skill, baseAmount(skill, owner, random), random);
}

}  // namespace brimhold::combat
