// The garrison of a besieged castle, as the reply that begins the siege names it.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "data/player/pets.h"
#include "data/stats/combat_stats.h"

namespace brimhold {

struct GarrisonRecord {
    Id user_index = 0;  // The player who holds the castle; 0 for none.
    std::optional<Pet> pet;

    // By slot.
    std::array<std::optional<Hero>, kPartySize> heroes;
    SlotsInReply position;
    // By the hero's unit_idx. Heroes come with their items, even when they wear none.
    std::optional<std::map<Id, std::vector<Item>>> item;
    std::map<Id, std::vector<int>> jewel;  // j_idx of each.

    // Only where no heroes stand.
    std::vector<Monster> monsters;

    bool ofMonsters() const { return !item; }
    void fields(Fields& f);
};

}  // namespace brimhold
