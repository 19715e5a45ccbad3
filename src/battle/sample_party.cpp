/*
 * Fills the party from slot 0 until heroes or slots run out, and stores it. A party with any hero
 * is left alone, pet included; without pets the party's pet stays as it was.
 */
#include "battle/sample_party.h"

#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold::battle {

void ensureSampleParty(Game& game) {
    Party party = game.data.formations.party();
    if (party.heroes != PartySlots{}) {
        return;
    }
    const std::vector<Hero> heroes = game.data.heroes.all();
    for (std::size_t i = 0; i < std::min(heroes.size(), party.heroes.size()); ++i) {
        party.heroes[i] = heroes[i].unit_idx;
    }
    if (const std::vector<Pet> pets = game.data.pets.all(); !pets.empty()) {
        party.pet = pets.front().up_index;
    }
    game.data.formations.setParty(party);
}

}  // namespace brimhold::battle
