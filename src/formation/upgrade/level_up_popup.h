// The popup that shows what the next level of a slot gives and costs.
#pragma once

#include "engine/time/task.h"

namespace brimhold {
struct Game;
struct SlotBuff;
}  // namespace brimhold

namespace brimhold::formation {

// `levelUp` runs after the popup has closed.
void openLevelUpPopup(Game& game, int slot, const SlotBuff& buff, int gold, const Action& levelUp);

}  // namespace brimhold::formation
