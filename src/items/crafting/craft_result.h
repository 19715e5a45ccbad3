// What follows a granted craft: the forging show, the card of the new item and the word in the
// chat.
#pragma once

#include "data/specs/item_specs.h"
#include "engine/time/task.h"

namespace brimhold {
class Canvas;
}

namespace brimhold::items {

struct CraftedItem;

// `onDone` runs when the player closes the card, and not at all when the page changes first.
void presentCraft(const Canvas& page, const CraftedItem& crafted, const ItemSpec& product,
                  Action onDone);

}  // namespace brimhold::items
