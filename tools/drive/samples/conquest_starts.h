// For scripts that open a page of the war or of the guilds without passing the home page's icon.
#pragma once

#include <functional>

namespace brimhold {
struct Game;
}

namespace brimhold::drive {

// Founds a castle if the player has none, opens the conquest map, and runs `then` once it is there.
void openOverWarMap(Game& game, std::function<void(Game&)> then = {});

}  // namespace brimhold::drive
