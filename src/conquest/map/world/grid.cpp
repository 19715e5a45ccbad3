/*
 * Does the arithmetic of the repeating world and draws its land. Coordinates are wrapped before
 * they become a sector number, so the same place gives the same number in every repeat. Land is
 * not stored anywhere: terrainAt computes it from the cell alone.
 */
#include "conquest/map/world/grid.h"

#include <algorithm>
#include <array>
#include <bit>

#include "core/random.h"
#include "data/specs/world_specs.h"

namespace brimhold::conquest {
namespace {

// Four sectors are held in memory cell by cell.
constexpr int kLargestSector = 256;

struct TerrainLimit {
    int highestRoll;  // Of 1 to 100.
    TileType type;
};

// lower_bound needs the limits in rising order. Each is the last roll of its type, so lake has
// rolls 3 to 5, and rolls above 20 are left to grass.
constexpr std::array<TerrainLimit, 5> kTerrainLimits{{{1, TileType::ClearSpace},
                                                      {2, TileType::Swamp},
                                                      {5, TileType::Lake},
                                                      {10, TileType::StoneMountain},
                                                      {20, TileType::Forest}}};

}  // namespace

Grid Grid::of(const ConquerSetInfoSpec* row) {
    // A size below 1 would divide by zero further down, and a maximum below the minimum would give
    // a world of no sectors.
    if (row == nullptr || row->grid_min < 1 || row->grid_min > kLargestSector ||
        row->grid_max < row->grid_min) {
        return {};
    }
    // The division drops the remainder: 24 and 1000 give 41 sectors, a world of 984 cells a side.
    return {.cellsPerSector = row->grid_min, .sectorsPerSide = row->grid_max / row->grid_min};
}

Cell Grid::sectorOrigin(Cell cell) const {
    // wrapped is never negative, so cells before 0 round down too: with sectors of 24, x = -1
    // belongs to the sector from -24.
    return cell - Cell{wrapped(cell.x, cellsPerSector), wrapped(cell.y, cellsPerSector)};
}

std::int64_t Grid::sectorNumber(Cell cell) const {
    const Cell place = inWorld(cell);
    const std::int64_t row = place.y / cellsPerSector;
    // With the default sizes, cell (30, 50) lies in row 2, column 1: 2 * 41 + 1 + 1 = 84.
    return row * sectorsPerSide + place.x / cellsPerSector + 1;
}

Cell Grid::inWorld(Cell cell) const {
    const int side = cellsPerSector * sectorsPerSide;
    return {wrapped(cell.x, side), wrapped(cell.y, side)};
}

TileType castleType(int wall_lv) {
    return static_cast<TileType>(std::clamp(wall_lv, 0, kTopLevel) + 1);
}

TileType terrainAt(Cell cell) {
    const int roll = Random(std::bit_cast<std::uint64_t>(cell)).between(1, 100);
    // Finds the first limit not below the roll: 7 gives stone mountain.
    const auto* limit =
        std::ranges::lower_bound(kTerrainLimits, roll, {}, &TerrainLimit::highestRoll);
    return limit == kTerrainLimits.end() ? TileType::Grass : limit->type;
}

}  // namespace brimhold::conquest
