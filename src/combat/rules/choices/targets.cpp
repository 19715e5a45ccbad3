/*
 * Finds and orders the fighters that an attack or a skill goes for. Candidates start as the living
 * of one side by ascending number, and are then sorted by one rule after another, so that a later
 * rule outweighs an earlier one. Basic attacks take a single fighter, casts a trimmed list, and
 * pets the whole list.
 */
#include "combat/rules/choices/targets.h"

#include <algorithm>
#include <functional>

#include "core/random.h"

namespace brimhold::combat {
namespace {

// In the nine-hero battles the hero in this slot holds the boss's attention.
constexpr int kTankNum = 1;
constexpr double kTankLowPercent = 50;

void sortByStat(Priority priority, Fighters& candidates) {
    std::ranges::stable_sort(candidates, {}, [priority](const Fighter* candidate) {
        return priorityKey(priority, *candidate);
    });
}

std::ptrdiff_t harmfulEffects(const Fighter* fighter) {
    return std::ranges::count_if(
        fighter->ab, [](const ActiveEffect& effect) { return effect.category.isHarmful(); });
}

// Exactly half health is not low yet, and a tank that cannot take heals does not count.
bool isLowTank(const Fighter* fighter) {
    return fighter->side == Side::Player && fighter->num == kTankNum &&
           fighter->hpRatio() * 100 < kTankLowPercent && fighter->takesHeals();
}

// All whom a skill of that side may reach, in the order in which it takes them.
Fighters orderCandidates(const SkillSpec& skill, Priority priority, Side side,
                         const Fighters& everyone, BattleType battleType, Random& random) {
    const Category kind = categoryOf(skill);
    Fighters candidates = livingOf(everyone, kind.isHarmful() ? opposite(side) : side);
    if (priority == Priority::AtRandom) {
        random.shuffle(candidates);
    } else if (priority == Priority::MostDebuffed) {
        std::ranges::stable_sort(candidates, std::greater{}, harmfulEffects);
    } else {
        sortByStat(priority, candidates);
    }
    // In these battles a low tank overrides the skill's own priority: the list goes back to
    // ascending number, which puts 1 ahead of all higher slots.
    if (isNineHeroBattle(battleType) && kind == category::kHeal &&
        std::ranges::any_of(candidates, isLowTank)) {
        std::ranges::sort(candidates, {}, &Fighter::num);
    }
    // Healing goes past those whom it would hurt, or not help, as long as there are others.
    if ((kind == category::kHeal && !isCure(skill)) || healsOverTime(skill)) {
        // True sorts before false here, and the sort is stable: if A refuses heals and B and C
        // take them, the order A, B, C becomes B, C, A.
        std::ranges::stable_sort(candidates, std::greater(), &Fighter::takesHeals);
    }
    return candidates;
}

}  // namespace

Fighters livingOf(const Fighters& everyone, Side side) {
    Fighters living;
    std::ranges::copy_if(everyone, std::back_inserter(living),
                         [side](const Fighter* f) { return f->live && f->side == side; });
    std::ranges::sort(living, {}, &Fighter::num);
    return living;
}

Fighter* chooseByTaunt(const Fighters& candidates) {
    // All candidates are searched for one taunt before the other, so the last candidate with the
    // first taunt beats the first candidate with the second.
    for (const int taunt : {skill_image::kTaunt, skill_image::kPetTaunt}) {
        for (Fighter* candidate : candidates) {
            if (candidate->carriesImage(taunt)) {
                return candidate;
            }
        }
    }
    return candidates.empty() ? nullptr : candidates.front();
}

Fighter* chooseAttackTarget(const Fighter& attacker, const Fighters& everyone,
                            BattleType battleType, Random& random) {
    if (attacker.now.confused) {
        Fighters allies = livingOf(everyone, attacker.side);
        std::erase(allies, &attacker);
        return chooseByTaunt(allies);
    }
    const Fighters enemies = livingOf(everyone, opposite(attacker.side));
    if (battleType != BattleType::WorldBoss || enemies.empty()) {
        return chooseByTaunt(enemies);
    }
    // The list is sorted by number, so a look at its front is enough to find a living tank; taunts
    // play no part here. The empty list has left above, so `pick` has somebody to draw.
    return enemies.front()->num == kTankNum ? enemies.front() : random.pick(enemies);
}

Fighters chooseSkillTargets(const SkillSpec& skill, Fighter& caster, const Fighters& everyone,
                            BattleType battleType, Random& random) {
    const auto priority = static_cast<Priority>(skill.s_first_unit);
    if (!categoryOf(skill).isHarmful() &&
        (isForCasterAlone(skill) || priority == Priority::Caster)) {
        return {&caster};
    }
    // The list is only ever cut: with three candidates, a target count of 0 leaves one, 2 leaves
    // two and 5 leaves all three.
    Fighters targets = orderCandidates(skill, priority, caster.side, everyone, battleType, random);
    // A cast ends with its last target, so it needs at least one.
    targets.resize(std::min<std::size_t>(targets.size(), std::max(1, skill.s_targetnum)));
    return targets;
}

void sortByPriority(Priority priority, Fighters& candidates, Random& random) {
    // The priority is drawn once for the whole list, since keys have to stay the same throughout a
    // sort.
    if (priority == Priority::AtRandom) {
        priority = static_cast<Priority>(random.between(static_cast<int>(Priority::Back),
                                                        static_cast<int>(Priority::LowestDefence)));
    }
    sortByStat(priority, candidates);
}

Fighters orderPetTargets(const SkillSpec& skill, Side petSide, const Fighters& everyone,
                         BattleType battleType, Random& random) {
    auto priority = static_cast<Priority>(skill.s_first_unit);
    if (priority == Priority::MostDebuffed) {
        priority = Priority::Front;  // Pets do not look at effects.
    }
    // No caster is passed on, so the caster priority gives equal keys and leaves slot order.
    return orderCandidates(skill, priority, petSide, everyone, battleType, random);
}

}  // namespace brimhold::combat
