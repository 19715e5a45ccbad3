/*
 * Seats opponents in two passes: valid, unclaimed `s_num` values take their slots first, then the
 * others fill the gaps in order. With `s_num` 2, 2, 1 the slots are 1, 2, 0: the duplicate cannot
 * take slot 0, which the third names.
 */
#include "battle/rules/opponent_slots.h"

#include <algorithm>

namespace brimhold::battle {

std::vector<std::optional<int>> slotsOf(std::span<const Enemy> opponents) {
    std::vector<std::optional<int>> slots(opponents.size());
    const auto isFree = [&slots](int slot) { return std::ranges::count(slots, slot) == 0; };
    for (std::size_t i = 0; i < opponents.size(); ++i) {
        if (const int slot = opponents[i].stats.s_num - 1;
            slot >= 0 && slot < kPartySize && isFree(slot)) {
            slots[i] = slot;
        }
    }
    for (std::optional<int>& place : slots) {
        for (int slot = 0; !place && slot < kPartySize; ++slot) {
            if (isFree(slot)) {
                place = slot;
            }
        }
    }
    return slots;
}

}  // namespace brimhold::battle
