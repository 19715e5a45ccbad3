/*
 * Converts the raw code numbers of the game data into StatCode values unchecked and in their
 * order, and answers membership questions by linear search.
 */
#include "combat/rules/codes.h"

#include <algorithm>

namespace brimhold::combat {

StatCodes::StatCodes(const std::vector<int>& s_stat_idx) {
    for (const int code : s_stat_idx) {
        codes_.push_back(static_cast<StatCode>(code));
    }
}

bool StatCodes::has(StatCode code) const {
    return std::ranges::find(codes_, code) != codes_.end();
}

bool StatCodes::hasDisabling() const {
    return has(StatCode::Stun) || has(StatCode::Silence) || has(StatCode::Confusion);
}

}  // namespace brimhold::combat
