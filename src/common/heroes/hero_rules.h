// Small rules on heroes and pets that several screens share.
#pragma once

#include <vector>

#include "data/player/heroes.h"

namespace brimhold {

class PlayerData;
class Specs;

struct ClassStars {
    int count = 0;
    bool gold = false;

    bool operator==(const ClassStars&) const = default;
};

// Classes 1 to 4 have that many silver stars; from 5 on they count again in gold.
ClassStars classStars(int heroOrPetClass);

// The rank, from 1, of an evolution stone.
int stoneRank(int item_idx);
// The rank of the stone that leads to this step; 0 when there is none.
int evolutionRank(const Specs& specs, int step);

// Sets `isbattle` on exactly the heroes of the four-slot party.
void refreshBattleFlags(PlayerData& data);

// The party first; then by level, class and job, the highest first; then by age.
void sortPartyFirst(std::vector<Hero>& heroes);

}  // namespace brimhold
