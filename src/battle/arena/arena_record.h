// The two teams of an arena battle, as its start record names them.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "data/player/pets.h"
#include "data/stats/lineups.h"

namespace brimhold::battle {

struct ArenaTeam {
    std::string name;
    std::string rank;
    std::vector<CombatStats> heroes;
    std::optional<Pet> pet;  // The game data has its kind.
};

struct ArenaRecord {
    Lineup lineup;  // The player's heroes by slot.
    ArenaTeam player;
    ArenaTeam opponent;
    std::optional<std::int64_t> user_index;  // The opponent's.
};

// Nothing when a side has no hero. In a practice battle the player leads the party of four instead
// of the arena team. The player's rank is left empty.
std::optional<ArenaRecord> readArenaRecord(const PlayerData& data, const Json& record,
                                           bool practice);

// The slot, from 0, of each hero: that of its `s_num`, or else the first that is free. Heroes for
// whom none is left get none.
std::vector<std::optional<int>> slotsOf(std::span<const CombatStats> heroes);

}  // namespace brimhold::battle
