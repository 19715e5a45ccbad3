// What is shown of a castle, worked out from its record and the player's side of the war.
#pragma once

#include "conquest/war/war_state.h"

namespace brimhold::conquest {

struct Markers {
    OwnerType ownertype = OwnerType::Terrain;
    int wall_lv = 0;
    bool showDove = false;
    bool showBuild = false;
    int showMonster = 0;  // The garrison's md_idx.
    int scgf_idx = 0;     // 0 for no flag.
    std::array<Id, 4> heroes{};

    bool operator==(const Markers&) const = default;
};

// Defenders and the hammer show on the player's castles only.
Markers markersOf(const TileRecord& tile, const WarState& war, std::int64_t now);

}  // namespace brimhold::conquest
