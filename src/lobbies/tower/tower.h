// Where the player stands in the hero tower, and where a reset can lead.
#pragma once

#include <vector>

#include "data/codes.h"

namespace brimhold::lobbies {

struct Tower {
    int floor = 1;  // The next to be fought.
    int floorAp = 0;
    int highestCleared = 0;
    int finalFloor = 0;
    ServerSeconds freeResetAt = 0;
    int resetPrice = 0;  // Rubies, until then.

    bool isBossFloor() const;
    bool isAllCleared() const { return floor > finalFloor; }
    // Floors ahead show their number only once they have been won.
    bool hidesFloor(int other) const { return other > floor && other > highestCleared; }

    // 1, 6, 11 ...
    std::vector<int> checkpoints() const;
    bool isLocked(int checkpoint) const { return checkpoint > 1 && checkpoint > highestCleared; }
    // The place in checkpoints(), from 0, of the last that is not locked.
    int bestCheckpoint() const;
};

}  // namespace brimhold::lobbies
