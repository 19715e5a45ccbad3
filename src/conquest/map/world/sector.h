// One sector of the world. It is made empty when it is asked for, and filled by the reply.
#pragma once

#include <span>
#include <vector>

#include "conquest/map/world/grid.h"
#include "conquest/war/war_rules.h"
#include "core/fields.h"

namespace brimhold::conquest {

// A castle as a sector's reply lists it.
struct SectorCastle {
    Id ucc_idx = 0;
    int ucc_x = 0;
    int ucc_y = 0;
    Id user_index = 0;
    Id ucg_idx = 0;
    int scgf_idx = 0;
    int wall_lv = 0;
    int truce_ct = 0;
    BRIMHOLD_FIELDS(ucc_idx, ucc_x, ucc_y, user_index, ucg_idx, scgf_idx, wall_lv, truce_ct)
};

// What stands on a cell.
struct Tile {
    OwnerType owner() const { return castle ? castle->ownertype : OwnerType::Terrain; }

    TileRef castle;  // Null for terrain.
    TileType terrain = TileType::Unloaded;
};

class Sector {
public:
    // The sector that holds this cell.
    Sector(const Grid& grid, Cell cell);

    std::int64_t number() const { return number_; }
    // Castles that lie elsewhere are passed over. `now` is the server's clock.
    void fill(std::span<const SectorCastle> castles, Allegiance viewer, std::int64_t now);

    // `offset` counts from the sector's first cell, and must lie inside it.
    const Tile& at(Cell offset) const { return tiles_[offset.y * side_ + offset.x]; }
    std::span<const TileRef> castles() const { return castles_; }

private:
    std::int64_t number_;
    Cell origin_;  // In the first repeat of the world, where the server's coordinates lie.
    int side_;
    std::vector<Tile> tiles_;
    std::vector<TileRef> castles_;
};

}  // namespace brimhold::conquest
