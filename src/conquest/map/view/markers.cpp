/*
 * Boils a tile's record and the player's war state down to one comparable value, so that a cell's
 * signs need rebuilding only when that value differs.
 */
#include "conquest/map/view/markers.h"

namespace brimhold::conquest {

Markers markersOf(const TileRecord& tile, const WarState& war, std::int64_t now) {
    Markers markers{.ownertype = tile.ownertype,
                    .wall_lv = tile.wall_lv,
                    .showDove = tile.truce_end_time > now,
                    .scgf_idx = tile.ucg_idx != 0 ? std::max(tile.scgf_idx, 0) : 0};
    // Other owners' castles are not looked up. A null result keeps the record's wall level and
    // shows neither hammer, garrison nor heroes.
    const Castle* castle = tile.ownertype == OwnerType::Own ? war.castle(tile.index) : nullptr;
    if (castle != nullptr) {
        markers.wall_lv = castle->wall_lv;
        markers.showBuild = canUpgrade(castle->wall_lv, castle->wallUpgradeEnd, now) ||
                            canUpgrade(castle->quarry_lv, castle->quarryUpgradeEnd, now);
        markers.showMonster = castle->md_idx;
        markers.heroes = castle->deployment.unit;
    }
    return markers;
}

}  // namespace brimhold::conquest
