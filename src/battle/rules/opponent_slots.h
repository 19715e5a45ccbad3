// Where the heroes of another player's party of four stand.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "battle/rules/start_record.h"

namespace brimhold::battle {

// The slot, from 0, of each opponent: that of its `s_num`, or else the first that is free. Those
// for whom none is left get none.
std::vector<std::optional<int>> slotsOf(std::span<const Enemy> opponents);

}  // namespace brimhold::battle
