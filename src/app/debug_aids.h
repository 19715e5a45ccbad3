// The simulator's aids above everything else: the memory in use, and a ruler that follows a drag.
#pragma once

namespace brimhold {
struct Game;
}

namespace brimhold::app {

void showDebugAids(Game& game);

}  // namespace brimhold::app
