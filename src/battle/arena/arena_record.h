// The two teams of an arena battle, as its start record names them.
#pragma once

#include <optional>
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
    std::optional<Id> user_index;  // The opponent's.
};

// Nothing without a record, or when a side has no hero. In a practice battle the player leads the
// party of four instead of the arena team. The player's rank is left empty.
std::optional<ArenaRecord> readArenaRecord(const PlayerData& data, bool practice);

// The pet of a record with the class of its kind. Nothing for an unknown kind.
std::optional<Pet> fightingPet(const Specs& specs, std::optional<Pet> pet);

}  // namespace brimhold::battle
