// The popup that tells whether a jewel has risen.
#pragma once

#include "items/workbench/api.h"

namespace brimhold::items {

void openJewelResult(Game& game, const JewelReply& reply, const Item& target);

}  // namespace brimhold::items
