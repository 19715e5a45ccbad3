/*
 * Keeps a window of two by two sectors around the camera and turns cell coordinates into tiles.
 * focusTo throws the window away and asks for four new sectors; checkTileDataAsync slides it by
 * one sector when the middle of the screen nears an edge. Its origin may be negative or past the
 * world's edge, as the sectors wrap their own coordinates.
 */
#include "conquest/map/world/cell_cache.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace brimhold::conquest {
namespace {

// In cells. The screen reaches about this far from its middle.
constexpr int kEdgeMargin = 7;
// A focus loads the sectors from the cell before the middle; the margin counts from that after it.
constexpr Cell kOneCell{1, 1};
// Enough to move once along each axis, with one to spare.
constexpr int kChecksAfterFocus = 3;

constexpr std::array<Cell, 4> kQuarters{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};

// Quarters are numbered row by row: (1, 0) is 1 and (0, 1) is 2.
constexpr std::size_t indexOf(Cell quarter) {
    return quarter.y * 2 + quarter.x;
}

}  // namespace

void CellCache::focusTo(Cell middle) {
    origin_ = grid_.sectorOrigin(middle - kOneCell);
    sectors_ = {};
    requestMissing();
    // One check shifts along one axis at most, so a middle near a corner needs two. With sectors
    // of 24, middle (481, 481) gives origin (480, 480), and the checks bring it to (456, 480) and
    // then (456, 456).
    for (int check = 0; check < kChecksAfterFocus; ++check) {
        checkTileDataAsync(middle);
    }
}

void CellCache::checkTileDataAsync(Cell middle) {
    const Cell reference = middle + kOneCell - origin_;
    // With sectors of 24 the limit is 41. From origin 480, a middle at x = 521 gives 42 and shifts
    // the origin to 504, where the same middle gives 18, well inside again.
    const int farLimit = 2 * grid_.cellsPerSector - kEdgeMargin;
    if (reference.x > farLimit) {
        shift({1, 0});
    } else if (reference.y > farLimit) {
        shift({0, 1});
    } else if (reference.x < kEdgeMargin) {
        shift({-1, 0});
    } else if (reference.y < kEdgeMargin) {
        shift({0, -1});
    }
}

const Tile& CellCache::at(Cell cell) const {
    const int side = grid_.cellsPerSector;
    const Cell offset = cell - origin_;
    // requestMissing fills the four places together, so testing the first is enough to tell
    // whether focusTo has run.
    if (!isWithin(offset, 2 * side) || !sectors_.front()) {
        return unloaded_;
    }
    // With sectors of 24, offset (30, 5) is cell (6, 5) of quarter (1, 0).
    return sectors_[indexOf({offset.x / side, offset.y / side})]->at(
        {offset.x % side, offset.y % side});
}

std::vector<TileRef> CellCache::castles() const {
    std::vector<TileRef> castles;
    for (const auto& sector : sectors_) {
        if (sector) {
            std::ranges::copy(sector->castles(), std::back_inserter(castles));
        }
    }
    return castles;
}

TileRef CellCache::findCastle(Id ucc_idx) const {
    const std::vector<TileRef> loaded = castles();
    const auto found = std::ranges::find(loaded, ucc_idx, &TileRecord::index);
    return found == loaded.end() ? nullptr : *found;
}

void CellCache::shift(Cell step) {
    origin_ = origin_ + Cell{step.x * grid_.cellsPerSector, step.y * grid_.cellsPerSector};
    const auto before = std::exchange(sectors_, {});
    for (const Cell quarter : kQuarters) {
        // A quarter keeps a sector if its neighbour in the direction of the step was loaded. For
        // step (1, 0), places 0 and 2 take over the old 1 and 3, while 1 and 3 stay empty for
        // requestMissing.
        if (isWithin(quarter + step, 2)) {
            sectors_[indexOf(quarter)] = before[indexOf(quarter + step)];
        }
    }
    requestMissing();
}

void CellCache::requestMissing() {
    const int side = grid_.cellsPerSector;
    for (const Cell quarter : kQuarters) {
        auto& sector = sectors_[indexOf(quarter)];
        if (!sector) {
            const Cell first = origin_ + Cell{quarter.x * side, quarter.y * side};
            // Stored before the request goes out, so the place counts as taken and is not asked
            // for twice.
            sector = std::make_shared<Sector>(grid_, first);
            requestSector_(sector);
        }
    }
}

}  // namespace brimhold::conquest
