// Who stands on which side, and whom an attack or a skill goes for.
#pragma once

#include "proto/rules/fighter.h"

namespace brimhold::proto {

// The living, or the fallen.
Fighters whoseLiveIs(bool live, Fighters fighters);

// Every list is in the order of the slots.
struct Roster {
    Fighters heroes;
    Fighters monsters;

    Fighters getLivePlayers() const { return whoseLiveIs(true, heroes); }
    Fighters getLiveMonsters() const { return whoseLiveIs(true, monsters); }
    Fighters getDeadPlayers() const { return whoseLiveIs(false, heroes); }
    Fighters getDeadMonsters() const { return whoseLiveIs(false, monsters); }

    // The living ones. Confusion swaps the two, so that a fighter is among its own opponents.
    Fighters alliesOf(const Fighter& fighter) const;
    Fighters opponentsOf(const Fighter& fighter) const;
};

// A priority that names no order leaves the list as it is.
Fighters sortTargets(Priority priority, Fighters units, Random& random);

// Null when no opponent is left.
Fighter* attackTarget(const Fighter& attacker, const Roster& roster, Random& random);
// All candidates, in the order in which the skill takes them.
Fighters skillTargets(Fighter& caster, const Skill& skill, const Roster& roster, Random& random);

}  // namespace brimhold::proto
