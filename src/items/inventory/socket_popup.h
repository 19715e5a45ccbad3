// The popup that picks a jewel from the bag and sets it into an empty socket.
#pragma once

#include "items/inventory/api.h"

namespace brimhold::items {

// `onSet` runs when the jewel is in and the popup has closed. The request belongs to `pageScope`,
// so the page hears of it even when the player closes the popup first.
void openSocketPopup(Game& game, Scope& pageScope, const Socket& socket, Action onSet);

}  // namespace brimhold::items
