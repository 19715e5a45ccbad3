#include "combat/rules/choices/targets.h"

#include <algorithm>

#include "core/random.h"

namespace brimhold::combat {
namespace {

// In the nine-hero battles the hero in this slot holds the boss's attention.
constexpr int kTankNum = 1;
constexpr double kTankLowPercent = 50;

// How many different lots the random priority draws from.
constexpr int kCastLots = 65520;
constexpr int kPetLots = 123;

// Asks for each key once, so that a key may be a draw. Equal keys keep their order.
template <typename Key>
void sortAscending(Fighters& fighters, Key key) {
    std::vector<std::pair<double, Fighter*>> keyed;
    keyed.reserve(fighters.size());
    for (Fighter* fighter : fighters) {
        keyed.emplace_back(key(*fighter), fighter);
    }
    std::ranges::stable_sort(keyed, {}, [](const auto& entry) { return entry.first; });
    std::ranges::transform(keyed, fighters.begin(), [](const auto& entry) { return entry.second; });
}

void sortByNumber(Fighters& fighters) {
    std::ranges::sort(fighters, {}, &Fighter::num);
}

void sortByStat(Priority priority, Fighters& candidates) {
    sortAscending(candidates, [priority](const Fighter& f) { return priorityKey(priority, f); });
}

double harmfulEffects(const Fighter& fighter) {
    return static_cast<double>(std::ranges::count_if(
        fighter.ab, [](const ActiveEffect& effect) { return effect.category.isHarmful(); }));
}

bool isLowTank(const Fighter* fighter) {
    return fighter->side == Side::Player && fighter->num == kTankNum &&
           fighter->hpRatio() * 100 < kTankLowPercent;
}

void applyTankRule(const SkillSpec& skill, Fighters& candidates, BattleType battleType) {
    if (isNineHeroBattle(battleType) && categoryOf(skill) == category::kHeal &&
        std::ranges::any_of(candidates, isLowTank)) {
        sortByNumber(candidates);
    }
}

Fighter* chooseWorldBossTarget(const Fighters& candidates, Random& random) {
    if (candidates.empty()) {
        return nullptr;
    }
    if (candidates.front()->num == kTankNum) {
        return candidates.front();
    }
    return random.pick(candidates);
}

}  // namespace

Fighters livingOf(const Fighters& everyone, Side side) {
    Fighters living;
    std::ranges::copy_if(everyone, std::back_inserter(living),
                         [side](const Fighter* f) { return f->live && f->side == side; });
    sortByNumber(living);
    return living;
}

Fighter* chooseByTaunt(const Fighters& candidates) {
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
    return battleType == BattleType::WorldBoss ? chooseWorldBossTarget(enemies, random)
                                               : chooseByTaunt(enemies);
}

Fighters chooseSkillTargets(const SkillSpec& skill, Fighter& caster, const Fighters& everyone,
                            BattleType battleType, Random& random) {
    const bool harmful = categoryOf(skill).isHarmful();
    const auto priority = static_cast<Priority>(skill.s_first_unit);
    if (!harmful && (isForCasterAlone(skill) || priority == Priority::Caster)) {
        return {&caster};
    }

    Fighters targets = livingOf(everyone, harmful ? opposite(caster.side) : caster.side);
    if (priority == Priority::AtRandom) {
        sortAscending(targets, [&](const Fighter&) { return -random.between(1, kCastLots); });
    } else if (priority == Priority::MostDebuffed) {
        sortAscending(targets, [](const Fighter& fighter) { return -harmfulEffects(fighter); });
    } else {
        sortByStat(priority, targets);
    }
    applyTankRule(skill, targets, battleType);

    // A cast ends with its last target, so it needs at least one.
    targets.resize(std::min<std::size_t>(targets.size(), std::max(1, skill.s_targetnum)));
    return targets;
}

void sortByPriority(Priority priority, Fighters& candidates, Random& random) {
    if (priority == Priority::AtRandom) {
        priority = static_cast<Priority>(random.between(static_cast<int>(Priority::Back),
                                                        static_cast<int>(Priority::LowestDefence)));
    }
    sortByStat(priority, candidates);
}

Fighters orderPetTargets(const SkillSpec& skill, Side petSide, const Fighters& everyone,
                         BattleType battleType, Random& random) {
    Fighters targets =
        livingOf(everyone, categoryOf(skill).isHarmful() ? opposite(petSide) : petSide);
    const auto priority = static_cast<Priority>(skill.s_first_unit);
    if (priority == Priority::AtRandom) {
        sortAscending(targets, [&](const Fighter&) { return random.between(1, kPetLots); });
    } else {
        sortByStat(priority, targets);
    }
    applyTankRule(skill, targets, battleType);
    return targets;
}

}  // namespace brimhold::combat
