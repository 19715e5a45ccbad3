// The popups of a socket: one sets a jewel from the bag into it, the other shows the jewel in it.
#pragma once

#include "items/inventory/api.h"

namespace brimhold::items {

// `onSet` runs when the jewel is in and the popup has closed. The request belongs to `pageScope`,
// so the page hears of it even when the player closes the popup first.
void openSocketPopup(Game& game, Scope& pageScope, const Socket& socket, Action onSet);

// `onRemove` runs when the popup has closed.
void openJewelPopup(Game& game, const Item& jewel, int removalGold, Action onEnhance,
                    Action onRemove);

}  // namespace brimhold::items
