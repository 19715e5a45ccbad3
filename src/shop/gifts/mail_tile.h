// One mail in the list of the gift box.
#pragma once

#include "shell/toolkit/canvas.h"
#include "shop/rules/mails.h"

namespace brimhold::shop {

// Draws it around the origin. Returns the picture of its button, which is named "receive".
Handle<Image> addMailTile(const Canvas& tile, const Mail& mail);

}  // namespace brimhold::shop
