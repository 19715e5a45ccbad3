// What greets the player who comes back from a stage: a chapter's end, or advice after a defeat.
#pragma once

#include <string>

#include "engine/time/task.h"

namespace brimhold {
struct Game;
}

namespace brimhold::lobbies {

// `boss` names the beaten boss's picture, without ".png".
void openChapterClear(Game& game, int chapter, const std::string& boss, Action onConfirm);

void openPowerUpTips(Game& game);

}  // namespace brimhold::lobbies
