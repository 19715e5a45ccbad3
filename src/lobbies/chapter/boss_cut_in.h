// The show with which a raid boss announces itself. It holds off touches and the back key.
#pragma once

#include <string>

#include "engine/time/task.h"

namespace brimhold {
struct Game;
}

namespace brimhold::lobbies {

void playBossCutIn(Game& game, const std::string& cutImage, Action onEnd);

}  // namespace brimhold::lobbies
