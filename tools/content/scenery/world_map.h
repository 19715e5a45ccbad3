// The maps of the world's regions and the markers of their chapters, from scenery/places.tsv.
#pragma once

#include <map>
#include <string>

#include "tools/content/art/studio.h"
#include "tools/content/base/files.h"
#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {

// Adds the styles `worldMap` (options region, sea) and `chapterMarker` (option chapter).
void addMapPainters(Studio& studio, const Path& source, const std::map<std::string, Biome>& biomes);

}  // namespace brimhold::content::scenery
