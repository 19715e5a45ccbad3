// The rules of the war that more than one of its screens needs.
#pragma once

#include <span>

#include "conquest/war/records.h"
#include "data/specs/world_specs.h"

namespace brimhold::conquest {

// The row of ConquerSetInfo that this edition plays by: the last for "kr". Null when there is none.
const ConquerSetInfoSpec* warSettings(std::span<const ConquerSetInfoSpec> rows);

// Who is looking at a castle.
struct Allegiance {
    Id p_idx = 0;
    Id ucg_idx = 0;  // 0 outside a guild.
};

OwnerType classifyCastle(Id user_index, Id ucg_idx, Allegiance viewer);

// Whether a wall or a quarry can be taken a level further now.
constexpr bool canUpgrade(int level, EndTime upgradeEnd, std::int64_t now) {
    return level < kTopLevel && upgradeEnd <= now;
}

// The party that an md_idx names, or null.
const ConquerMonsterSpec* monsterParty(std::span<const ConquerMonsterSpec> parties, int md_idx);

// The stones that one collection brings from these castles.
std::int64_t quarryYield(std::span<const ConquerQuarrySpec> quarries,
                         std::span<const Castle> castles);

}  // namespace brimhold::conquest
