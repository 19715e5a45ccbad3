// How the buildings and icons of the home screen open their pages.
#pragma once

#include "shell/routes/route.h"

namespace brimhold {
struct Game;
}

namespace brimhold::home {

// With the sound of a door.
void enterBuilding(Game& game, Route page);
void openMenuOverlay(Game& game, Route page);
// The region that the player saw last.
void openWorldMap(Game& game);

}  // namespace brimhold::home
