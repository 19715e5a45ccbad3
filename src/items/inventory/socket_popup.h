// The popup that picks a jewel from the bag and sets it into an empty socket.
#pragma once

#include "items/inventory/api.h"

namespace brimhold::items {

// `onSet` runs when the jewel is in and the popup has closed.
void openSocketPopup(Game& game, const Socket& socket, Action onSet);

}  // namespace brimhold::items
