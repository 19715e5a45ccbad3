/*
 * Picks out the living of a side and puts them in the order in which an action takes them. Sides
 * are worked out from isMonster and isTemptated at each call, so confusion counts from the next
 * choice of targets on. The orders share one ascending stable sort on a number per fighter, and
 * equal fighters keep their slot order.
 */
#include "proto/rules/targets.h"

#include <algorithm>

#include "core/random.h"

namespace brimhold::proto {
namespace {

bool sidesWithMonsters(const Fighter& fighter) {
    // Confusion flips the side: a confused hero gives false != true and counts with the monsters,
    // a confused monster with the heroes.
    return fighter.isMonster != fighter.isTemptated;
}

// The smallest comes first.
double rankOf(const Fighter& fighter, Priority priority) {
    switch (priority) {
        case Priority::Front:
            return fighter.position;
        case Priority::Back:
            return -fighter.position;
        case Priority::MostHp:
            // Negated so that the largest value sorts first: 900 HP becomes -900 and comes before
            // -400.
            return -fighter.cur_hp;
        case Priority::HighestAttack:
            return -fighter.max_damage;
        case Priority::HighestDefence:
            return -fighter.defence;
        case Priority::Fastest:
            return -fighter.acpgen;
        case Priority::FullestGauge:
            return -fighter.cur_acp;
        case Priority::MostWounded:
            return fighter.cur_hp;
        case Priority::LeastMp:
            return fighter.cur_mp;
        case Priority::MostMp:
            return -fighter.cur_mp;
        case Priority::LowestDefence:
            return fighter.defence;
        default:
            return 0;
    }
}

}  // namespace

// The list comes by value, so the roster keeps its full list.
Fighters whoseLiveIs(bool live, Fighters fighters) {
    std::erase_if(fighters, [live](const Fighter* fighter) { return fighter->live != live; });
    return fighters;
}

Fighters Roster::alliesOf(const Fighter& fighter) const {
    return sidesWithMonsters(fighter) ? getLiveMonsters() : getLivePlayers();
}

Fighters Roster::opponentsOf(const Fighter& fighter) const {
    return sidesWithMonsters(fighter) ? getLivePlayers() : getLiveMonsters();
}

Fighters sortTargets(Priority priority, Fighters units, Random& random) {
    if (priority == Priority::AtRandom) {
        // Drawn once for the whole list, so that all units are compared by the same measure.
        priority = static_cast<Priority>(
            random.between(codeOf(Priority::Back), codeOf(Priority::LowestDefence)));
    }
    std::ranges::stable_sort(units, {},
                             [priority](const Fighter* unit) { return rankOf(*unit, priority); });
    return units;
}

Fighter* attackTarget(const Fighter& attacker, const Roster& roster, Random& random) {
    // Front needs no draw, so random stays untouched here.
    const Fighters opponents = sortTargets(Priority::Front, roster.opponentsOf(attacker), random);
    return opponents.empty() ? nullptr : opponents.front();
}

Fighters skillTargets(Fighter& caster, const Skill& skill, const Roster& roster, Random& random) {
    if (skill.targetGroup() == TargetGroup::Caster) {
        return {&caster};
    }
    const bool helps = skill.targetGroup() == TargetGroup::Allies;
    return sortTargets(skill.first_unit,
                       helps ? roster.alliesOf(caster) : roster.opponentsOf(caster), random);
}

}  // namespace brimhold::proto
