// The popup in which fight points are traded for a legend box, and the reveal of what was in it.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::home {

// `onRewardSeen` runs whenever the player has closed a reward: the points have changed by then.
void showLegendBox(const Canvas& layer, Action onRewardSeen);

}  // namespace brimhold::home
