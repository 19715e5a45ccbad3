// The popup in which the player picks the pet that goes with a party.
#pragma once

#include <functional>

#include "core/numbers.h"

namespace brimhold {
struct Game;
}

namespace brimhold::formation {

// Stores nothing: however it closes, `onClose` hears once which pet is in use now, and the caller
// keeps that where its party is kept. Pets are named by their up_index, and 0 is none. The player
// must own at least one.
void petPositionfcn(Game& game, Id petInUse, std::function<void(Id petInUse)> onClose);

}  // namespace brimhold::formation
