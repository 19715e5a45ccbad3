// How the three regions of the world map look, and where their chapters and signposts stand.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/geometry.h"
#include "shell/env.h"
#include "shell/language/text_id.h"

namespace brimhold::lobbies {

struct Signpost {
    enum class Edge { Left, Right };

    MapRegion to = MapRegion::Mainland;
    Edge edge = Edge::Left;
    float y = 0;
    TextId label;
    bool miniature = false;
    // Why the way is closed until the region's first chapter is open. Empty for an open way.
    std::vector<TextId> closed;
};

struct Region {
    std::string_view background;
    std::array<TextId, 2> chapterOpened;
    std::vector<Signpost> signposts;
};

const Region& regionLook(MapRegion region);

// The middle of the chapter's marker on its region's map.
Point chapterPlace(int chapter);

}  // namespace brimhold::lobbies
