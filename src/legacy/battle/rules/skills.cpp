/*
 * Makes the decisions of a cast: which skill, at whom, at what price, how strong and whether it is
 * dodged. pickSkill returns a pointer into the unit's own skillU, so it holds only while that
 * vector is not reallocated. payForCast restarts the cooldown in the same record, which
 * Fighter::stepCooldowns then fills until pickSkill finds the skill ready again.
 */
#include "legacy/battle/rules/skills.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/formulas.h"
#include "core/random.h"
#include "legacy/battle/rules/blows.h"

namespace brimhold::legacy::battle {
namespace {

constexpr int kTypeCasterAlone = 3;
constexpr double kWoundedRatio = 0.5;
constexpr double kSpentCooldown = 0.01;

}  // namespace

Skill* pickSkill(Fighter& unit, const Fighters& allies, int attackPercent, Random& random) {
    std::vector<Skill*> heals;
    std::vector<Skill*> attacks;
    for (Skill& skill : unit.data.skillU) {
        if (skill.s_delay.ready() && skill.s_mp <= unit.data.s_mp.current) {
            (skill.category.isBeneficial() ? heals : attacks).push_back(&skill);
        }
    }
    const auto isWounded = [](const Fighter* ally) { return ally->hpRatio() <= kWoundedRatio; };
    if (!heals.empty() && std::ranges::any_of(allies, isWounded)) {
        return random.pick(heals);
    }
    // With attackPercent 30 the roll must exceed 70, which 30 of the 100 numbers do. Nothing is
    // rolled here when a heal was picked above.
    const bool attacksNow = random.between(1, 100) > 100 - attackPercent;
    return attacksNow && !attacks.empty() ? random.pick(attacks) : nullptr;
}

Aim aimOf(const Skill& skill) {
    if (skill.category.isHarmful()) {
        return Aim::Opponents;
    }
    return skill.s_type == kTypeCasterAlone ? Aim::Caster : Aim::Allies;
}

Fighters chooseSkillTargets(Skill& skill, Fighters candidates, Random& random) {
    Priority& priority = skill.s_first_unit;
    if (priority == Priority::AtRandom) {
        priority = static_cast<Priority>(random.between(static_cast<int>(Priority::Front),
                                                        static_cast<int>(Priority::MostWounded)));
    }
    // The higher codes came with a later engine.
    if (priority <= Priority::MostWounded) {
        // The lowest key comes first, and the stable sort keeps slot order between equals.
        std::ranges::stable_sort(candidates, {}, [priority](const Fighter* candidate) {
            return combat::priorityKey(priority, *candidate);
        });
    }
    // Only shrinks the list: 5 wanted of 3 candidates gives 3, and a negative count gives 0.
    candidates.resize(std::clamp<std::ptrdiff_t>(skill.s_targetnum, 0, std::ssize(candidates)));
    return candidates;
}

void payForCast(Skill& skill, Fighter& caster) {
    caster.data.s_mp.current -= skill.s_mp;
    skill.s_delay.current = kSpentCooldown;
}

double skillHitAmount(const Skill& skill, const Fighter& caster, Random& random) {
    // Only the rolled part is rounded up: a roll of 45 at 150 % with 10 fixed gives 68 + 10 = 78.
    const double amount =
        std::ceil(caster.rollDamage(random) * skill.s_dmg / 100) + skill.s_fixed_dmg;
    return skill.category.isBeneficial() ? -amount : amount;
}

bool dodgesOnLanding(const Skill& skill, const Fighter& target, Random& random) {
    if (!skill.category.isHarmful()) {
        return false;
    }
    // For a skill that does not last, a dodge of 350 against a hit of 100 gives a chance of 25 %.
    return skill.s_con.applies
               ? dodges(target, target, random)
               : combat::rollPercent((target.now.dodge - target.data.s_hit) / 10, random);
}

}  // namespace brimhold::legacy::battle
