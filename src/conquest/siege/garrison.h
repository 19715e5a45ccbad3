// Who defends a besieged castle, as the reply that began the siege names them.
#pragma once

#include <optional>
#include <vector>

#include "battle/rules/start_record.h"
#include "data/stats/garrison_record.h"

namespace brimhold {
class Specs;
}

namespace brimhold::conquest {

struct Garrison {
    // At most four. The `s_num` of each is the spot that it stands on.
    std::vector<battle::Enemy> defenders;
    bool ofMonsters = false;
    std::optional<Pet> pet;  // The game data has its kind.
};

// Defenders that cannot be made of their records are left out.
Garrison garrisonOf(const Specs& specs, const GarrisonRecord& record);

}  // namespace brimhold::conquest
