// How far a player has climbed the Hero Tower.
#pragma once

#include "core/fields.h"

namespace brimhold::standin {

struct TowerClimb {
    static constexpr const char* kName = "towerClimb";

    int floor = 1;  // the next to fight; one beyond the top when all are won
    int best = 0;   // the highest ever won

    void winFloor() {
        best = std::max(best, floor);
        ++floor;
    }

    BRIMHOLD_FIELDS(floor, best)
};

constexpr bool isBossFloor(int floor) {
    return floor % 5 == 0;
}

}  // namespace brimhold::standin
