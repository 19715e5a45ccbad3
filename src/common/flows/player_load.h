// Fetches the player's data and the game data after a login, and stores them.
#pragma once

#include "engine/time/task.h"

namespace brimhold {

class Scope;
struct Game;

// `action` runs on the frame after the data has been stored; `wayOn` when the load has failed.
void dataInit(Game& game, Scope& scope, Action action, Action wayOn);

}  // namespace brimhold
