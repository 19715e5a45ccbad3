// The part of the world that is loaded: two by two sectors, which follow the camera.
#pragma once

#include <array>
#include <functional>
#include <memory>

#include "conquest/map/world/sector.h"

namespace brimhold::conquest {

class CellCache {
public:
    // Asks the server for the castles of a sector. The cache may drop it before they come.
    using RequestSector = std::function<void(const std::shared_ptr<Sector>&)>;

    CellCache(Grid grid, RequestSector requestSector)
        : grid_(grid), requestSector_(std::move(requestSector)) {}

    // Starts afresh around the cell in the middle of the screen.
    void focusTo(Cell middle);
    // Moves on by one sector when the middle of the screen has come near an edge.
    void checkTileDataAsync(Cell middle);

    // An unloaded tile for a cell outside the cache.
    const Tile& at(Cell cell) const;
    std::vector<TileRef> castles() const;
    TileRef findCastle(Id ucc_idx) const;

private:
    // By one sector along one axis. Two sectors stay, and two are asked for.
    void shift(Cell step);
    void requestMissing();

    Grid grid_;
    RequestSector requestSector_;
    Cell origin_;
    std::array<std::shared_ptr<Sector>, 4> sectors_;  // Row by row.
    Tile unloaded_;
};

}  // namespace brimhold::conquest
