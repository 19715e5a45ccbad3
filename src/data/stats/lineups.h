// Builds the fighters of each kind of battle: the player's own, arena opponents, castle defenders.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "core/numbers.h"
#include "data/stats/combat_stats.h"

namespace brimhold {

class PlayerData;

// One entry for each slot; none where no owned hero stands.
using Lineup = std::vector<std::optional<CombatStats>>;

// Which of the party's two chosen formations lends its buffs.
enum class FormationUse { Battle, Arena };

// The player's heroes of these unit_idx. A party of more than four gets no formation buffs.
Lineup battleUnitSet(const PlayerData& data, std::span<const Id> heroes,
                     FormationUse use = FormationUse::Battle);

// The player's heroes attacking a castle. Evolution does not count in a siege.
Lineup conquerUnitSet(const PlayerData& data, const PartySlots& heroes, int formation);

// What an owned hero's equipment and jewels add.
EquipmentTotals equipmentOf(const PlayerData& data, Id unit_idx);

// The sum of the evolution steps of the party, for Specs::getEvolvePosition.
int evolutionSteps(const Heroes& owned, std::span<const Id> party);

struct CastleDefender {
    Hero unit;               // Its kind, its level and the levels of its skills count.
    SlotBuff position;       // Its stat, grade and level count.
    std::vector<Item> item;  // A defender's are not scaled.
    std::vector<int> jewel;  // j_idx of each.
};

// With the skills of its kind. None when the game data lacks that kind.
std::optional<CombatStats> conquerCharacterSet(const Specs& specs, const CastleDefender& defender);

// Another player's party, completed from the game data.
struct ArenaOpponent {
    std::vector<Hero> unit;
    std::vector<Item> item;          // Worn items and their jewels among them.
    std::vector<SlotBuff> position;  // As they are listed, whatever their keys.

    void fields(Fields& f);
};

// Completes what a reply says of the opponent. Heroes of a kind that the game data lacks go.
void setArena(const Specs& specs, ArenaOpponent& opponent);

// In the order of `unit`; each stands in the slot `s_num`.
std::vector<CombatStats> battleArenaSet(const Specs& specs, const ArenaOpponent& opponent);

}  // namespace brimhold
