// For scripts that open a battle without passing through a formation editor.
#pragma once

namespace brimhold {
struct Game;
}

namespace brimhold::battle {

// Puts the player's first heroes and first pet into the party of four, unless it has a hero.
void ensureSampleParty(Game& game);

}  // namespace brimhold::battle
