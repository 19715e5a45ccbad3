// The popup that shows a socketed jewel, and offers to enhance it or to take it out.
#pragma once

#include "data/player/item.h"
#include "engine/time/task.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

struct JewelPopupOptions {
    Item jewel;
    int removalGold = 0;
    Action onEnhance;
    Action onRemove;  // Runs when the popup has closed.
};

void openJewelPopup(Game& game, const JewelPopupOptions& options);

}  // namespace brimhold::items
