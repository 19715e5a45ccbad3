// The show with which a building opens: its lock bursts, twinkles rain, and its name appears.
#pragma once

#include "engine/time/scope.h"
#include "shell/language/text_id.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::home {

// What stands over a building. One that is always open has only the plate.
struct BuildingSigns {
    Handle<Image> plate;
    Handle<Image> lock;
    Canvas glowPlace;  // An empty group under the lock.
};

// Takes every touch and the back key, so that nothing opens under its message. `then` runs when the
// plate has settled.
void playUnlock(Scope& scope, const BuildingSigns& signs, TextId message, Action then);

}  // namespace brimhold::home
