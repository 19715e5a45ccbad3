// Three boxes show their rewards, shuffle, and let the player open one. Whichever is opened holds
// the reward that the server has already granted.
#pragma once

#include "core/fields.h"
#include "data/codes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::battle {

struct Treasure {
    RewardType reward_type = RewardType::None;
    std::int64_t reward_amount = 0;
    int reward_item = 0;  // Which item, when the server says.
    BRIMHOLD_FIELDS(reward_type, reward_amount, reward_item)
};

// Runs the pick above all else in `parent`. The first reward is the one won. `then` runs once the
// pick has removed itself; without three rewards, at once.
void treasurefcn(const Canvas& parent, const std::vector<Treasure>& rewardArr, Action then);

}  // namespace brimhold::battle
