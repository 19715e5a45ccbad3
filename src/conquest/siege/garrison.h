// Who defends a besieged castle, as the reply that began the siege names them.
#pragma once

#include <optional>
#include <vector>

#include "battle/rules/start_record.h"
#include "data/player/pets.h"

namespace brimhold {
class Specs;
}

namespace brimhold::conquest {

struct Garrison {
    // At most four. The `s_num` of each is the spot that it stands on.
    std::vector<battle::Enemy> defenders;
    bool ofMonsters = false;
    std::optional<Pet> pet;  // The game data has its kind.
    std::vector<battle::UnitImage> images;
};

// Defenders that cannot be made of their records are left out.
Garrison readGarrison(const Specs& specs, const Json& reply);

}  // namespace brimhold::conquest
