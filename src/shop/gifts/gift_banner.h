// The strip across the screen that says what was received. It goes by itself.
#pragma once

#include "shell/toolkit/canvas.h"
#include "shop/api.h"

namespace brimhold::shop {

// For a reply that names its reward type. `pieces` counts for an item only.
Handle<Group> showGiftBanner(const Canvas& parent, const MailReply& reply, std::int64_t pieces);
Handle<Group> showAllReceivedBanner(const Canvas& parent, bool withGold);

}  // namespace brimhold::shop
