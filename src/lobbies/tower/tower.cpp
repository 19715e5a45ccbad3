#include "lobbies/tower/tower.h"

#include <algorithm>

namespace brimhold::lobbies {
namespace {

// A boss guards the last floor of each section, and the first is a checkpoint.
constexpr int kFloorsInSection = 5;

}  // namespace

bool Tower::isBossFloor() const {
    return floor % kFloorsInSection == 0;
}

std::vector<int> Tower::checkpoints() const {
    std::vector<int> floors;
    for (int section = 0; section < finalFloor / kFloorsInSection; ++section) {
        floors.push_back(section * kFloorsInSection + 1);
    }
    return floors;
}

int Tower::bestCheckpoint() const {
    return std::max(0, (highestCleared - 1) / kFloorsInSection);
}

}  // namespace brimhold::lobbies
