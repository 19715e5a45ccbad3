#include "conquest/map/view/markers.h"

namespace brimhold::conquest {

Markers markersOf(const TileRecord& tile, const WarState& war, std::int64_t now) {
    Markers markers{.ownertype = tile.ownertype,
                    .showDove = tile.truce_end_time > now,
                    .scgf_idx = tile.ucg_idx != 0 ? std::max(tile.scgf_idx, 0) : 0};
    if (tile.ownertype != OwnerType::Own) {
        return markers;
    }
    // The menus keep the player's own record; the tile's may be as old as its sector's reply.
    if (const Castle* castle = war.castle(tile.index)) {
        markers.showBuild = canUpgrade(castle->wall_lv, castle->wallUpgradeEnd, now) ||
                            canUpgrade(castle->quarry_lv, castle->quarryUpgradeEnd, now);
        markers.showMonster = castle->md_idx;
        markers.heroes = castle->deployment.unit;
    } else {
        markers.showBuild = canUpgrade(tile.wall_lv, tile.wallUpgradeEnd, now) ||
                            canUpgrade(tile.quar_lv, tile.quarryUpgradeEnd, now);
        markers.showMonster = tile.md_idx;
    }
    return markers;
}

}  // namespace brimhold::conquest
