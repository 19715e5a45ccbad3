// The two panels of the hero tower's lobby: the floors around the player, and the checkpoints.
#pragma once

#include <functional>

#include "lobbies/tower/tower.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

// `scope` runs the pulse of a boss floor's label.
Canvas addFloorView(const Canvas& parent, Scope& scope, const Tower& tower, Action onFloor);

Canvas addCheckpointList(const Canvas& parent, const Tower& tower,
                         const std::function<void(int floor)>& onChosen, Action onCancel);

}  // namespace brimhold::lobbies
