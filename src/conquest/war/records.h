// The records of the war that the map and the castle menus share. Where the server counts seconds
// left, these hold the end on the server's clock, so that nothing has to tick.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "core/numbers.h"

namespace brimhold::conquest {

// Of a wall and of a quarry.
inline constexpr int kTopLevel = 5;

// A second on the server's clock. 0 stands for a wait that is not running.
using EndTime = std::int64_t;

constexpr EndTime endAfter(std::int64_t seconds, std::int64_t now) {
    return seconds > 0 ? now + seconds : 0;
}
constexpr std::int64_t secondsLeft(EndTime end, std::int64_t now) {
    return std::max<std::int64_t>(0, end - now);
}

// A castle's coordinates, which count from 1.
struct GridPoint {
    int x = 0;
    int y = 0;

    bool operator==(const GridPoint&) const = default;
};

enum class OwnerType { Own = 1, Rival, GuildMate, Nobody, Terrain };

// What the map knows of a castle, whoever holds it. More is known of the player's own: see Castle.
struct TileRecord {
    Id index = 0;  // Its ucc_idx.
    int ucc_x = 0;
    int ucc_y = 0;
    Id user_index = 0;
    Id ucg_idx = 0;
    int scgf_idx = 0;  // The guild's flag: a row of ConquerGuildFlag, from 1.
    int wall_lv = 0;   // Of a castle that is not the player's.
    EndTime truce_end_time = 0;
    OwnerType ownertype = OwnerType::Nobody;
};

// The map and an open popup hold the same record; the map shows a change in the next frame.
using TileRef = std::shared_ptr<TileRecord>;

// Who defends one of the player's castles when no monsters do.
struct Deployment {
    std::array<Id, 4> unit{};  // unit_idx, or 0 for an empty slot.
    Id pet = 0;                // up_idx, or 0.
    int position = 0;          // The formation.

    bool operator==(const Deployment&) const = default;
};

// One of the player's castles.
struct Castle {
    Id ucc_idx = 0;
    int ucc_x = 0;
    int ucc_y = 0;
    std::string ucc_name;
    bool main_yn = false;
    int wall_lv = 0;
    int quarry_lv = 0;
    EndTime wallUpgradeEnd = 0;
    EndTime quarryUpgradeEnd = 0;
    int md_idx = 0;  // The monster garrison: a row of ConquerMonsterDepoly, from 1, or 0.
    Deployment deployment;

    GridPoint place() const { return {ucc_x, ucc_y}; }
};

}  // namespace brimhold::conquest
