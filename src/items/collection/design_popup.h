// The popup that shows what a design of the collection makes, and from what.
#pragma once

namespace brimhold {
struct Game;
}

namespace brimhold::items {

// Opens nothing for a design that the game data lacks.
void openDesignPopup(Game& game, int d_item_idx);

}  // namespace brimhold::items
