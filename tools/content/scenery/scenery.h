// Backdrops from the biomes of content/scenery/biomes.tsv.
#pragma once

#include "tools/content/art/studio.h"

namespace brimhold::content::scenery {

// The styles "scenery", a whole backdrop, and "prop", one tree or tower on its own.
void addSceneryPainters(Studio& studio, const Path& source);

}  // namespace brimhold::content::scenery
