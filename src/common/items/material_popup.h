// The popup that tells of a crafting material and leads to where it can be had.
#pragma once

#include "shell/popups/modal.h"

namespace brimhold {

// Opens above all pages. `owned` is the count to show. Empty for an id that the game data lacks.
Handle<Modal> matItemInfo(Game& game, int item_idx, int owned);

}  // namespace brimhold
