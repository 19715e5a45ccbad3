/*
 * Lays the castles changed in this season over land that is worked out again from a few saved
 * numbers. Lookups take the entry in `changed` first and ask the land otherwise; changeCastle()
 * copies a castle into `changed`, where edits last. warOf() brings upgrades up to date as it
 * reads, so the code here goes through it unless only the season matters. beginWarDay() must come
 * before a day's other requests, as it swaps the old season for the new. The checks rely on
 * c.refuse() not returning.
 */
#include "standin/game/war/war.h"

#include "core/seconds.h"
#include "standin/game/guilds.h"
#include "standin/game/war/history.h"
#include "standin/game/war/land.h"
#include "standin/game/war/ranking.h"

namespace brimhold::standin {
namespace {

constexpr int kDaysInSeason = 14;
constexpr ServerSeconds kFoundersTruce = 30 * kMinute;
constexpr ServerSeconds kRestAfterSiege = 5 * kMinute;
constexpr ServerSeconds kRestartWait = kDay;
constexpr int kFoundersStones = 100;
constexpr int kAttackRange = 3;

// The first fellow member of the player's guild, or 0.
int allyOf(Context& c) {
    const Guilds guilds(c);
    if (const Guild* mine = guilds.mine()) {
        for (const Guild::Member& member : mine->members) {
            if (member.p_idx != c.account.p_idx) {
                return member.p_idx;
            }
        }
    }
    return 0;
}

Land landOf(Context& c) {
    const War& war = warOf(c);
    // Counts from 1, and warTime() keeps it from passing 14. Season 3 begins on day 42, so day 45
    // is its fourth day and the ripeness is 4/14. The max covers a season that is ahead of the
    // local day.
    const int daysOfSeason = std::max(0, dayOf(warTime(c)) - war.season * kDaysInSeason) + 1;
    return {c,
            {.restarts = war.restarts,
             .foundedAt = war.foundedAt,
             .ally = allyOf(c),
             .ripeness = static_cast<double>(daysOfSeason) / kDaysInSeason}};
}

ServerSeconds endOfSeason(int season) {
    return startOfDay((season + 1) * kDaysInSeason);
}

// Further west, the day on which a season has begun may not have come yet. It goes on nevertheless.
int presentSeason(Context& c) {
    return std::max(c.state<War>().season, dayOf(c.now) / kDaysInSeason);
}

// The castles of a square that `wanted` accepts, each as it stands now.
std::vector<Castle> castlesOfSquare(Context& c, Spot corner, int side,
                                    bool (*wanted)(const Castle&)) {
    const std::map<int, Castle>& changed = warOf(c).changed;
    std::vector<Castle> castles;
    landOf(c).visit(corner, side, [&](const Castle& castle) {
        // A changed castle is left to the second loop. Taken here too, it would be listed twice,
        // once as it was before the change.
        if (wanted(castle) && !changed.contains(castle.ucc_idx)) {
            castles.push_back(castle);
        }
    });
    for (const auto& [ucc_idx, castle] : changed) {
        if (wanted(castle) && castle.spot().liesIn(corner, side)) {
            castles.push_back(castle);
        }
    }
    return castles;
}

}  // namespace

ServerSeconds secondsLeftInWarSeason(Context& c) {
    return endOfSeason(presentSeason(c)) - c.now;
}

ServerSeconds warTime(Context& c) {
    // The last second still belongs to the season's last day; the end itself would count as day
    // 15. The season is read from the state directly because warOf() calls this function.
    return std::min(c.now, endOfSeason(c.state<War>().season) - 1);
}

void beginWarDay(Context& c) {
    War& war = warOf(c);
    war.stonesSent = 0;
    const int season = presentSeason(c);
    if (war.season == season) {
        return;
    }
    if (war.joined) {
        // Both need the old season still in place: warTime() then stands at its last second, and
        // the castles are not yet wiped.
        playRivals(c);
        rewardWarSeason(c);
    }
    c.state<WarHistory>() = {};
    // The right side is built from the old values before the assignment. A player back after
    // several missed seasons goes straight to the present one, and `restarts` rises by one at
    // most.
    war = {.season = season, .restarts = war.restarts + int{war.joined}};
}

ServerSeconds restartAllowedAt(const War& war) {
    return war.foundedAt + kRestartWait;
}

War& warOf(Context& c) {
    War& war = c.state<War>();
    for (auto& [ucc_idx, castle] : war.changed) {
        castle.wall.finishBy(warTime(c));
        castle.quarry.finishBy(warTime(c));
    }
    return war;
}

War& joinedWar(Context& c) {
    War& war = warOf(c);
    if (!war.joined) {
        c.refuse("conquest.notJoined");
    }
    return war;
}

void foundMainCastle(Context& c) {
    War& war = warOf(c);
    war.joined = true;
    war.foundedAt = c.now;
    war.stonesReadyAt = c.now;
    war.stones = kFoundersStones;

    // landOf() reads `foundedAt`, so it has to be set before this.
    const Land land = landOf(c);
    Castle castle = land.emptyCastle(land.home());
    castle.user_index = c.account.p_idx;
    castle.isMain = true;
    castle.nameRow = 1;
    castle.truceUntil = c.now + kFoundersTruce;
    war.changed[castle.ucc_idx] = castle;
}

void abandonWar(Context& c) {
    War& war = warOf(c);
    // `stonesSent` is carried over, so starting anew does not reset the day's count.
    war = {.season = war.season,
           .restarts = war.restarts + 1,
           .stonesSent = war.stonesSent,
           .victories = war.victories};
}

Castle findCastle(Context& c, int ucc_idx) {
    const War& war = warOf(c);
    if (const auto changed = war.changed.find(ucc_idx); changed != war.changed.end()) {
        return changed->second;
    }
    const Land land = landOf(c);
    const WarGrid& grid = land.grid();
    // Castle numbers run from 1 to the square of the side, 2500 for a side of 50. The range is
    // checked before spotOf() gets the number; a spot on the grid may still hold no castle.
    const bool isOnGrid = ucc_idx >= 1 && ucc_idx <= grid.side() * grid.side();
    const auto castle = isOnGrid ? land.castleAt(grid.spotOf(ucc_idx)) : std::nullopt;
    if (!castle) {
        c.refuse("conquest.noSuchCastle");
    }
    return *castle;
}

Castle& changeCastle(Context& c, int ucc_idx) {
    const Castle castle = findCastle(c, ucc_idx);
    // An entry that is already there is kept. The reference stays good while other castles are
    // added, but not once the war is reset.
    return warOf(c).changed.try_emplace(ucc_idx, castle).first->second;
}

Castle& ownCastle(Context& c, int ucc_idx) {
    Castle& castle = changeCastle(c, ucc_idx);
    if (castle.user_index != c.account.p_idx) {
        c.refuse("conquest.notYourCastle");
    }
    return castle;
}

std::vector<Castle*> ownCastles(Context& c) {
    std::vector<Castle*> castles;
    for (auto& [ucc_idx, castle] : warOf(c).changed) {
        if (castle.user_index == c.account.p_idx) {
            // The others follow by rising ucc_idx, the order of the map.
            castles.insert(castle.isMain ? castles.begin() : castles.end(), &castle);
        }
    }
    return castles;
}

std::vector<Castle> castlesOfSector(Context& c, int sector) {
    const WarGrid grid(c.tables);
    return castlesOfSquare(c, grid.cornerOf(sector), grid.sectorSide(),
                           [](const Castle&) { return true; });
}

std::vector<Castle> heldCastles(Context& c) {
    return castlesOfSquare(c, {1, 1}, WarGrid(c.tables).side(),
                           [](const Castle& castle) { return castle.user_index != 0; });
}

Castle siegeTarget(Context& c, int ucc_idx) {
    joinedWar(c);
    Castle target = findCastle(c, ucc_idx);
    if (target.user_index == c.account.p_idx) {
        c.refuse("conquest.ownCastle");
    }
    if (target.isMain) {
        c.refuse("conquest.mainCastle");
    }
    if (target.truceUntil > c.now) {
        c.refuse("conquest.inTruce");
    }
    if (target.wall.level >= kTopCastleLevel) {
        c.refuse("conquest.highestWall");
    }
    const WarGrid grid(c.tables);
    const auto reaches = [&](const Castle* own) {
        return grid.distance(own->spot(), target.spot()) <= kAttackRange;
    };
    // True for an empty list as well, so a player without castles is out of range of everything.
    if (std::ranges::none_of(ownCastles(c), reaches)) {
        c.refuse("conquest.outOfRange");
    }
    return target;
}

void handOver(Castle& castle, int user_index) {
    castle.user_index = user_index;
    castle.dismissGarrison();
    castle.p_grp = 1;
    castle.wall.readyAt = 0;
    castle.quarry.readyAt = 0;
}

void refuseResting(Context& c, const std::vector<int>& party) {
    for (const auto& [unit_idx, end] : warOf(c).restsUntil) {
        if (end > c.now && std::ranges::count(party, unit_idx) != 0) {
            c.refuse("conquest.resting");
        }
    }
}

void sendToRest(Context& c, const std::vector<int>& party) {
    for (const int unit_idx : party) {
        // A rest noted for 0 would make refuseResting() turn away every party with an empty slot.
        if (unit_idx != 0) {
            warOf(c).restsUntil[unit_idx] = c.now + kRestAfterSiege;
        }
    }
}

void payStones(Context& c, int stones) {
    War& war = joinedWar(c);
    if (war.stones < stones) {
        c.refuse("conquest.noStones");
    }
    war.stones -= stones;
}

void giveStones(Context& c, int p_idx, int stones) {
    int& heap = warOf(c).stonesGiven[p_idx];
    heap += stones;
    std::vector<Castle> castles = heldCastles(c);
    std::erase_if(castles, [p_idx](const Castle& castle) { return castle.user_index != p_idx; });
    if (castles.empty()) {
        return;
    }
    // Chosen once for each gift: the loop below goes on with this castle even when its wall has
    // overtaken another.
    const Castle lowest =
        std::ranges::min(castles, {}, [](const Castle& castle) { return castle.wall.level; });
    Building& wall = changeCastle(c, lowest.ucc_idx).wall;
    // The price is that of the level being left. With prices of 30 and 50, a heap of 100 buys two
    // levels, and the 20 left wait in `stonesGiven` for the next gift. The level is tested first,
    // so no price is looked up at the top.
    while (wall.level < kTopCastleLevel &&
           heap >= wallRow(c.tables, wall.level).integer("upg_s_cnt")) {
        heap -= wallRow(c.tables, wall.level++).integer("upg_s_cnt");
    }
}

}  // namespace brimhold::standin
