// The square world of the war: its cells, how they are cut into sectors, and what stands on them.
#pragma once

#include <cstdint>

#include "conquest/war/records.h"

namespace brimhold {
struct ConquerSetInfoSpec;
}  // namespace brimhold

namespace brimhold::conquest {

// Cells count from 0 and go on past the edges, where the world repeats.
struct Cell {
    int x = 0;
    int y = 0;

    friend constexpr Cell operator+(Cell a, Cell b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Cell operator-(Cell a, Cell b) { return {a.x - b.x, a.y - b.y}; }
    auto operator<=>(const Cell&) const = default;
};

constexpr Cell cellOf(GridPoint castle) {
    return {castle.x - 1, castle.y - 1};
}

// Whether it lies in the square of that side which begins at (0, 0).
constexpr bool isWithin(Cell cell, int side) {
    return cell.x >= 0 && cell.x < side && cell.y >= 0 && cell.y < side;
}

// From 0 to `period` - 1, also for a negative number.
constexpr int wrapped(int number, int period) {
    return (number % period + period) % period;
}

struct Grid {
    // The sizes of that row of ConquerSetInfo. Without a usable one the defaults stand.
    static Grid of(const ConquerSetInfoSpec* row);

    // The first cell of the sector that holds this one.
    Cell sectorOrigin(Cell cell) const;
    // From 1, row by row. It is the same in every repeat of the world.
    std::int64_t sectorNumber(Cell cell) const;
    // The same place in the first repeat of the world.
    Cell inWorld(Cell cell) const;

    int cellsPerSector = 24;
    int sectorsPerSide = 41;
};

// 1 to 6 are castles, by the level of their wall.
enum class TileType {
    FirstCastle = 1,
    LastCastle = 6,
    ClearSpace,
    Forest,
    Grass,
    Lake,
    StoneMountain,
    Swamp,
    Unloaded = 1001,
};

TileType castleType(int wall_lv);
// The server knows only castles: the land between them is drawn by lot, once for each place, so
// that players find their way by it.
TileType terrainAt(Cell cell);

}  // namespace brimhold::conquest
