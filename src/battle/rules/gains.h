// What the server reports of a won battle, as far as the result shows it.
#pragma once

#include <optional>
#include <vector>

#include "core/fields.h"
#include "data/codes.h"

namespace brimhold::battle {

struct HeroLevel {
    Id unit_idx = 0;
    int u_lev = 0;
    BRIMHOLD_FIELDS(unit_idx, u_lev)
};

struct PetLevel {
    Id up_index = 0;
    int pet_lv = 0;
    BRIMHOLD_FIELDS(up_index, pet_lv)
};

struct Treasure {
    RewardType reward_type = RewardType::None;
    std::int64_t reward_amount = 0;
    int reward_item = 0;  // Which item, when the server says.
    BRIMHOLD_FIELDS(reward_type, reward_amount, reward_item)
};

struct Gains {
    std::vector<HeroLevel> unit;
    std::optional<PetLevel> pet;
    std::vector<Treasure> treasure_box;  // The first is the one that the player has won.
    BRIMHOLD_FIELDS(unit, pet, treasure_box)
};

}  // namespace brimhold::battle
