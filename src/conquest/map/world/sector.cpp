/*
 * Holds the tiles of one sector and fills them from the server's list of castles, with drawn land
 * in the gaps. Its origin is wrapped into the first repeat of the world, so castle coordinates fit
 * and the land is the same in every repeat.
 */
#include "conquest/map/world/sector.h"

namespace brimhold::conquest {
namespace {

TileRecord tileRecord(const SectorCastle& castle, Allegiance viewer, std::int64_t now) {
    return {.index = castle.ucc_idx,
            .ucc_x = castle.ucc_x,
            .ucc_y = castle.ucc_y,
            .user_index = castle.user_index,
            .ucg_idx = castle.ucg_idx,
            .scgf_idx = castle.scgf_idx,
            .wall_lv = castle.wall_lv,
            .truce_end_time = endAfter(castle.truce_ct, now),
            .ownertype = classifyCastle(castle.user_index, castle.ucg_idx, viewer)};
}

}  // namespace

Sector::Sector(const Grid& grid, Cell cell)
    : number_(grid.sectorNumber(cell)),
      origin_(grid.sectorOrigin(grid.inWorld(cell))),
      side_(grid.cellsPerSector),
      tiles_(static_cast<std::size_t>(side_) * side_) {}

// Meant for one call per sector, since the list of castles is appended to and not cleared.
void Sector::fill(std::span<const SectorCastle> castles, Allegiance viewer, std::int64_t now) {
    for (const SectorCastle& castle : castles) {
        const Cell offset = cellOf({castle.ucc_x, castle.ucc_y}) - origin_;
        // Castles outside the sector are passed over; their offset would index a wrong tile.
        if (isWithin(offset, side_)) {
            tiles_[offset.y * side_ + offset.x].castle =
                std::make_shared<TileRecord>(tileRecord(castle, viewer, now));
        }
    }
    // Castles are gathered from the tiles, not from the input, so two entries for one cell count
    // once, the later one winning.
    for (int i = 0; i < std::ssize(tiles_); ++i) {
        Tile& tile = tiles_[i];
        if (tile.castle) {
            castles_.push_back(tile.castle);
        } else {
            tile.terrain = terrainAt(origin_ + Cell{i % side_, i / side_});
        }
    }
}

}  // namespace brimhold::conquest
