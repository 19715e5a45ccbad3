// What follows a granted craft: the forging show, the card of the new item and the word in the
// chat.
#pragma once

#include "data/specs/item_specs.h"
#include "engine/time/task.h"

namespace brimhold {
class Canvas;
class Json;
}  // namespace brimhold

namespace brimhold::items {

// `record` is the crafted item as the reply has it. `onDone` runs when the player closes the card,
// and not at all when the page changes first.
void presentCraft(const Canvas& page, const Json& record, const ItemSpec& product, Action onDone);

}  // namespace brimhold::items
