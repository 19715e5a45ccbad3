// The rules of a siege: the attack presets, who may march, what a bomb takes, and what a win means.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/fields.h"
#include "core/numbers.h"
#include "data/player/conquest_cache.h"
#include "data/specs/world_specs.h"
#include "shell/chat/notices.h"

namespace brimhold {
class Random;
class Specs;
}  // namespace brimhold

namespace brimhold::conquest {

inline constexpr int kSiegePresets = 8;

// The stored presets, made up to their full number with empty ones.
std::vector<SiegePreset> siegePresets(const ConquestCache& cache);

// In seconds; 0 for a hero who is ready. `ends` are the server's seconds by `unit_idx`.
std::int64_t restLeft(const std::map<Id, std::int64_t>& ends, Id unit_idx, std::int64_t now);
// "2 : 05".
std::string restLabel(std::int64_t seconds);

// The row whose bombs a wall throws.
ConquerWallSpec wallBombsOf(const Specs& specs, int wallLevel);
// A bomb takes between a twentieth of `boom_min` and of `boom_max`, times the HP that a hero has
// left.
int rollWallBomb(const ConquerWallSpec& bombs, double currentHp, Random& random);

// A besieged castle after the player's win.
struct FallenCastle {
    int wall_lv = 0;
    Id user_index = 0;

    BRIMHOLD_FIELDS(wall_lv, user_index)
};

// Either the castle is the player's now, or its wall has lost a level.
SiegeResult resultOfWin(const FallenCastle& castle, Id p_idx);
// "3 => 2".
std::string wallChange(const FallenCastle& castle);

}  // namespace brimhold::conquest
