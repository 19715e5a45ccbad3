// The popup in which the player picks the pet that goes with a party.
#pragma once

#include <functional>

namespace brimhold {
struct Game;
}

namespace brimhold::formation {

// Stores nothing: however it closes, `onClose` hears once which pet is in use now, and the caller
// keeps that where its party is kept. Pets are named by their up_index, and 0 is none. The player
// must own at least one.
void petPositionfcn(Game& game, int petInUse, std::function<void(int petInUse)> onClose);

}  // namespace brimhold::formation
