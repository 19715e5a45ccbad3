// What the server reports of a won battle, as far as the result shows it.
#pragma once

#include <vector>

#include "common/flows/battle_gains.h"

namespace brimhold::battle {

struct Treasure {
    RewardType reward_type = RewardType::None;
    std::int64_t reward_amount = 0;
    int reward_item = 0;  // Which item, when the server says.
    BRIMHOLD_FIELDS(reward_type, reward_amount, reward_item)
};

struct Gains : BattleGains {
    std::vector<Treasure> treasure_box;  // The first is the one that the player has won.

    void fields(Fields& f) {
        BattleGains::fields(f);
        f("treasure_box", treasure_box);
    }
};

}  // namespace brimhold::battle
