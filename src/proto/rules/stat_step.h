// Moves a living fighter's slow numbers on while nobody acts: its gauge, effects, regeneration and
// cooldowns, and its choice of what to do next.
#pragma once

#include "proto/rules/fighter.h"

namespace brimhold::proto {

// Adds the gauge gain that the step before has worked out, and refreshes the stats.
void giveStat(Fighter& fighter, double frames, Random& random);
void refreshStat(Fighter& fighter, double frames, Random& random);

}  // namespace brimhold::proto
