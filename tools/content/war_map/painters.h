// The cells of the conquest map.
#pragma once

#include "tools/content/art/studio.h"

namespace brimhold::content::war_map {

// The style `warLand`, with the options land (meadow, oaks, lake ...) and seed.
void addLandPainter(Studio& studio);
// The style `warCastleCell`, with the option wall, from 0 to 5.
void addCastlePainter(Studio& studio);

}  // namespace brimhold::content::war_map
