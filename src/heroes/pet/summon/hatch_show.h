// An egg that shakes, cracks and bursts into white light. It covers the screen and holds off all
// input.
#pragma once

#include "heroes/pet/rules.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

// `onWhite` runs while the light hides everything, just before it fades.
void playHatchShow(Game& game, Egg egg, Action onWhite);

}  // namespace brimhold::heroes
