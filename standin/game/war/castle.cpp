/*
 * Does the arithmetic of a grid whose edges join, and works out the state, name and points of
 * single castles.
 */
#include "standin/game/war/castle.h"

namespace brimhold::standin {

WarGrid::WarGrid(const Tables& tables) {
    const Row& sizes = tables["ConquerSetInfo"].at(1);
    sectorSide_ = sizes.integer("grid_min");
    sectorsInRow_ = sizes.integer("grid_max") / sectorSide_;
}

// With three sectors of side 10 in a row, sector 5 begins at (11, 11).
Spot WarGrid::cornerOf(int sector) const {
    return {(sector - 1) % sectorsInRow_ * sectorSide_ + 1,
            (sector - 1) / sectorsInRow_ * sectorSide_ + 1};
}

// The way over the edge may be shorter: on a side of 30, x = 2 and x = 29 are 27 apart one way and
// 3 the other.
int WarGrid::distance(Spot from, Spot to) const {
    const auto steps = [this](int apart) { return std::min(apart, side() - apart); };
    return steps(std::abs(from.x - to.x)) + steps(std::abs(from.y - to.y));
}

// Clearing readyAt keeps a second call from raising the level again.
void Building::finishBy(ServerSeconds now) {
    if (readyAt != 0 && readyAt <= now) {
        ++level;
        readyAt = 0;
    }
}

void Castle::dismissGarrison() {
    md_idx = 0;
    hasComputerHeroes = false;
    unit = {};
    up_idx = 0;
}

std::string castleName(const Context& c, const Castle& castle) {
    if (!castle.givenName.empty()) {
        return castle.givenName;
    }
    return c.tables["ConquerCastleName"].at(castle.nameRow).text("name", c.language);
}

const Row& wallRow(const Tables& tables, int level) {
    return tables["ConquerWall"].at(level + 1);
}

int castlePoints(const Tables& tables, int wallLevel) {
    int points = 0;
    for (int level = 0; level <= wallLevel; ++level) {
        points += wallRow(tables, level).integer("c_point");
    }
    return points;
}

}  // namespace brimhold::standin
