/*
 * Keeps the player's castles, counters and waits for one visit to the map. The constructor turns
 * the server's seconds left into end times, and finishUpgrades and renewAllowance later compare
 * these with the clock that the caller passes in. Where a wall's level changes or a castle is
 * lost, refreshCastlePoints counts conquer.c_point again. replaceConquer overwrites the whole of
 * conquer, so the server's own count then stands until the next such change.
 */
#include "conquest/war/war_state.h"

#include <algorithm>
#include <utility>

#include "core/seconds.h"

namespace brimhold::conquest {
namespace {

Castle ownCastle(const CastleRow& row, const WarEntry& entry, std::int64_t now) {
    Castle castle{.ucc_idx = row.ucc_idx,
                  .ucc_x = row.ucc_x,
                  .ucc_y = row.ucc_y,
                  .ucc_name = row.ucc_name,
                  .main_yn = row.main_yn == 1,
                  .wall_lv = row.wall_lv,
                  .quarry_lv = row.quarry_lv,
                  .wallUpgradeEnd = endAfter(row.wall_upg_ct, now),
                  .quarryUpgradeEnd = endAfter(row.quarry_upg_ct, now),
                  .md_idx = row.md_idx,
                  .deployment = {.pet = row.up_idx, .position = row.p_grp}};
    // The heroes come in a map of their own, by ucc_idx. A castle without an entry there keeps
    // four empty slots.
    if (const auto heroes = entry.deploy.find(row.ucc_idx); heroes != entry.deploy.end()) {
        castle.deployment.unit = heroes->second.unit;
    }
    return castle;
}

// True when the level rose.
bool finishUpgrade(int& level, EndTime& end, std::int64_t now) {
    // 0 has to be tested by itself: it lies before any clock time, so a castle with no upgrade
    // running would otherwise rise in every frame.
    if (end == 0 || end > now) {
        return false;
    }
    // Cleared before the level is looked at, so that an upgrade counts once, and one that ends at
    // the top level is dropped without a rise.
    end = 0;
    if (level >= kTopLevel) {
        return false;
    }
    ++level;
    return true;
}

// What a castle is worth: the points of the table's first `wall_lv` + 1 rows.
std::int64_t wallPoint(std::span<const ConquerWallSpec> walls, int wall_lv) {
    std::int64_t points = 0;
    // Level 2 adds rows 0, 1 and 2. A level beyond the table adds the rows that there are.
    for (int row = 0; row <= wall_lv && std::cmp_less(row, walls.size()); ++row) {
        points += walls[row].c_point;
    }
    return points;
}

}  // namespace

WarState::WarState(const WarEntry& entry, Id p_idx, std::span<const ConquerWallSpec> walls,
                   std::int64_t now, EndTime midnight)
    : allegiance{.p_idx = p_idx, .ucg_idx = entry.conquer.ucg_idx},
      transportedToday(entry.conquer.r_s_cnt),
      seasonEnd(endAfter(entry.remain_time, now)),
      restartWaitEnd(endAfter(entry.reset_time, now)),
      walls_(walls),
      dayEnd_(midnight) {
    replaceConquer(entry.conquer, now);
    for (const CastleRow& row : entry.castle) {
        // Rows with another owner are left out, so userCastleArray holds the player's castles
        // alone, as castle() and the point count expect.
        if (row.user_index == p_idx) {
            userCastleArray.push_back(ownCastle(row, entry, now));
        }
    }
    for (const auto& [unit_idx, seconds] : entry.cooltime) {
        userCooltimeArray[unit_idx] = endAfter(seconds, now);
    }
}

Castle* WarState::castle(Id ucc_idx) {
    const auto found = std::ranges::find(userCastleArray, ucc_idx, &Castle::ucc_idx);
    return found == userCastleArray.end() ? nullptr : &*found;
}

const Castle* WarState::castle(Id ucc_idx) const {
    const auto found = std::ranges::find(userCastleArray, ucc_idx, &Castle::ucc_idx);
    return found == userCastleArray.end() ? nullptr : &*found;
}

const Castle* WarState::mainCastle() const {
    const auto found = std::ranges::find_if(userCastleArray, &Castle::main_yn);
    return found == userCastleArray.end() ? nullptr : &*found;
}

void WarState::loseCastle(Id ucc_idx) {
    std::erase_if(userCastleArray,
                  [ucc_idx](const Castle& castle) { return castle.ucc_idx == ucc_idx; });
    // The server may have counted the loss already.
    conquer.castle_cnt = static_cast<int>(userCastleArray.size());
    refreshCastlePoints();
}

void WarState::takeWallLevel(Id ucc_idx, int wall_lv) {
    Castle* own = castle(ucc_idx);
    if (own == nullptr || own->wall_lv == wall_lv) {
        return;
    }
    // The server may see an upgrade end a moment before we do. It must not count twice.
    if (wall_lv > own->wall_lv) {
        // With a wall at 2 and its upgrade running, a 3 from the server ends the wait here;
        // otherwise finishUpgrades would make it 4. A lower level leaves the upgrade running.
        own->wallUpgradeEnd = 0;
    }
    own->wall_lv = wall_lv;
    refreshCastlePoints();
}

void WarState::refreshCastlePoints() {
    std::int64_t points = 0;
    for (const Castle& castle : userCastleArray) {
        points += wallPoint(walls_, castle.wall_lv);
    }
    // The sum is made in 64 bits and limited before it is narrowed, so a large total cannot wrap
    // round.
    conquer.c_point = static_cast<int>(std::clamp<std::int64_t>(points, -kIntLimit, kIntLimit));
}

void WarState::finishUpgrades(std::int64_t now) {
    for (Castle& castle : userCastleArray) {
        finishUpgrade(castle.quarry_lv, castle.quarryUpgradeEnd, now);
        // Only walls carry points, so a quarry that rises needs no new count.
        if (finishUpgrade(castle.wall_lv, castle.wallUpgradeEnd, now)) {
            refreshCastlePoints();
        }
    }
}

void WarState::renewAllowance(std::int64_t now) {
    if (now >= dayEnd_) {
        transportedToday = 0;
        // Without this step each later call would set the count to 0 again and lose what was sent
        // since.
        dayEnd_ += kDay;
    }
}

void WarState::replaceConquer(const ConquerRecord& record, std::int64_t now) {
    conquer = record;
    // dt_s counts from the moment of the reply, so `now` must be the clock at that time. Zero or
    // less leaves no wait.
    quarryWaitEnd = endAfter(record.dt_s, now);
}

}  // namespace brimhold::conquest
