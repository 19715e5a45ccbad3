/*
 * Picks rows out of the war's tables and judges castles by plain comparison. Nothing is stored
 * here: a returned pointer leads into the caller's rows and lasts as long as they do.
 */
#include "conquest/war/war_rules.h"

#include <algorithm>

namespace brimhold::conquest {

const ConquerSetInfoSpec* warSettings(std::span<const ConquerSetInfoSpec> rows) {
    const auto last =
        std::ranges::find(rows.rbegin(), rows.rend(), "kr", &ConquerSetInfoSpec::nation);
    return last == rows.rend() ? nullptr : &*last;
}

OwnerType classifyCastle(Id user_index, Id ucg_idx, Allegiance viewer) {
    if (user_index == 0) {
        return OwnerType::Nobody;
    }
    if (user_index == viewer.p_idx) {
        return OwnerType::Own;
    }
    // Players outside a guild all carry 0, which must not make them guild mates.
    const bool sameGuild = viewer.ucg_idx != 0 && viewer.ucg_idx == ucg_idx;
    return sameGuild ? OwnerType::GuildMate : OwnerType::Rival;
}

const ConquerMonsterSpec* monsterParty(std::span<const ConquerMonsterSpec> parties, int md_idx) {
    // md_idx 1 names parties[0]; 0, a castle without monsters, gives null.
    return md_idx >= 1 && md_idx <= std::ssize(parties) ? &parties[md_idx - 1] : nullptr;
}

std::int64_t quarryYield(std::span<const ConquerQuarrySpec> quarries,
                         std::span<const Castle> castles) {
    std::int64_t stones = 0;
    for (const ConquerQuarrySpec& level : quarries) {
        // Two castles at a level that makes 30 add 60.
        stones +=
            level.make_s_cnt * std::ranges::count(castles, level.quarry_lv, &Castle::quarry_lv);
    }
    return stones;
}

}  // namespace brimhold::conquest
