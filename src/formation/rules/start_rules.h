// What a battle costs, and whether it may be swept instead of fought.
#pragma once

#include "data/player/price.h"
#include "shell/routes/formation.h"

namespace brimhold {
class Items;
class Progress;
}  // namespace brimhold

namespace brimhold::formation {

Price battleCost(const route::BattleEntry& entry);
// Only stages and floors that have been won before.
bool canSweep(const route::BattleEntry& entry, const Progress& progress);
int sweepTickets(const Items& items);

}  // namespace brimhold::formation
