/*
 * Works out the numbers and texts of a siege from what the caller passes in, and keeps no state.
 * Times are the server's seconds. `wallBombsOf()` picks the row that `rollWallBomb()` then turns
 * into damage, and `resultOfWin()` and `wallChange()` read the castle as it is after the win.
 */
#include "conquest/siege/siege_rules.h"

#include <fmt/core.h>

#include <algorithm>

#include "battle/rules/raid_rules.h"
#include "core/random.h"
#include "core/seconds.h"
#include "data/specs/specs.h"

namespace brimhold::conquest {

std::vector<SiegePreset> siegePresets(const ConquestCache& cache) {
    std::vector<SiegePreset> presets = cache.guildPosition();
    // Also cuts a longer list down to eight.
    presets.resize(kSiegePresets);
    return presets;
}

std::int64_t restLeft(const std::map<Id, std::int64_t>& ends, Id unit_idx, std::int64_t now) {
    const auto end = ends.find(unit_idx);
    // An end that has passed counts as no rest: an end of 1000 gives 60 at 940, and 0 at 1005.
    return end == ends.end() ? 0 : std::max<std::int64_t>(end->second - now, 0);
}

std::string restLabel(std::int64_t seconds) {
    // Minutes do not roll over into hours, so 3600 seconds read "60 : 00".
    return fmt::format("{} : {:02}", seconds / kMinute, seconds % kMinute);
}

// The table begins with level 0, yet a wall takes its bombs from the row whose position is its
// level: that of the level below.
ConquerWallSpec wallBombsOf(const Specs& specs, int wallLevel) {
    const std::vector<ConquerWallSpec>& rows = specs.getConquerWall();
    // A level of 0, or one beyond the table, gets a default row instead of a read out of bounds.
    const bool hasRow = wallLevel >= 1 && wallLevel <= std::ssize(rows);
    return hasRow ? rows[wallLevel - 1] : ConquerWallSpec{};
}

int rollWallBomb(const ConquerWallSpec& bombs, double currentHp, Random& random) {
    const auto bound = [currentHp](double factor) {
        return std::max(floorToInt(factor * currentHp / battle::kBombCount), 0);
    };
    const int least = bound(bombs.boom_min);
    // The upper bound is never below the lower one, even if `boom_max` is less than `boom_min`.
    // With 1000 HP and factors of 0.5 and 1, a twentieth each makes a roll between 25 and 50.
    return random.between(least, std::max(least, bound(bombs.boom_max)));
}

SiegeResult resultOfWin(const FallenCastle& castle, Id p_idx) {
    return castle.user_index == p_idx ? SiegeResult::CastleTaken : SiegeResult::WallLowered;
}

std::string wallChange(const FallenCastle& castle) {
    // `wall_lv` is the level after the loss, so the old one is a level higher. A negative level
    // counts as 0 and gives "1 => 0".
    const int level = std::max(castle.wall_lv, 0);
    return fmt::format("{} => {}", level + 1, level);
}

}  // namespace brimhold::conquest
