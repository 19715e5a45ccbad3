// Starting the conquest over. It costs the player every castle, so it is asked for twice.
#pragma once

#include "conquest/war/records.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::conquest {

// Until `waitEnd` it only tells how long the player has to wait. `onRestarted` runs once the server
// has agreed.
void offerRestart(const Canvas& popupLayer, Scope& scope, EndTime waitEnd, Action onRestarted);

}  // namespace brimhold::conquest
