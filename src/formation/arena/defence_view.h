// The player's arena team as the lobby shows it: four stands in a diamond, and the pet.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::formation {

Canvas addDefenceView(const Canvas& parent);

}  // namespace brimhold::formation
