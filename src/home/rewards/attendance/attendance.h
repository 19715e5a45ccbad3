// The daily reward for coming by.
#pragma once

#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::home {

// Claims today's reward and opens the board on `layer`. The reward goes to the gift box, so
// `onClaimed` is the place to count the gifts again.
void claimAttendance(const Canvas& layer, Scope& scope, Action onClaimed);

}  // namespace brimhold::home
