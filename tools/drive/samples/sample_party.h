// For scripts that open a battle without passing through a formation editor.
#pragma once

#include "shell/routes/shared.h"

namespace brimhold {
struct Game;
}

namespace brimhold::drive {

// Puts the player's first heroes and first pet into the party of four, unless it has a hero.
void ensureSampleParty(Game& game);
// The same for the party of nine, which it returns.
route::NineSlots ensureSampleNine(Game& game);

}  // namespace brimhold::drive
