// The lobby's list of the season's best, with the button that tells what each rank earns.
#pragma once

#include "formation/rules/arena_rules.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::formation {

// A tap on a row opens that player's heroes. After the season a note stands in place of the rows.
Canvas addArenaRanking(const Canvas& parent, const ArenaStandings& standings, bool seasonOver);

}  // namespace brimhold::formation
