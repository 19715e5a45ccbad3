// Fighters drawn by lot from the game data, for the long runs and the benchmarks.
#pragma once

#include "tests/combat/test_battle.h"

namespace brimhold {
class Specs;
}

namespace brimhold::combat {

struct PartyPlan {
    int size = 4;
    double toughness = 1;  // Multiplies the HP.
    StatType statType = StatType::Ordinary;
    float scale = 1;
    bool isAuto = true;
    bool hasPet = true;
    // Mixes the columns of different skills and pushes chances to their ends, which makes
    // combinations that the game data does not have today.
    bool wild = false;
};

void addRandomParty(TestBattle& battle, Side side, const PartyPlan& plan, const Specs& specs,
                    Random& random);

}  // namespace brimhold::combat
