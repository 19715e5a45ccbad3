// The sparks, mists, rain and shafts of light that move in front of a chapter's background.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

// The emitters run until the group is removed. Some chapters have none.
void setupBgFX(const Canvas& background, int chapter);

}  // namespace brimhold::lobbies
