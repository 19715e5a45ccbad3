/*
 * Fills empty parties from what the player owns and leaves those with a hero as they are, so the
 * calls can be repeated freely. Asking for the nine also settles the four.
 */
#include "tools/drive/samples/sample_party.h"

#include <algorithm>
#include <span>

#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold::drive {
namespace {

// Stops at the shorter of the two: three heroes for four slots fill three and leave the last as it
// was.
void fillWithFirstHeroes(const Game& game, std::span<Id> slots) {
    const std::vector<Hero> heroes = game.data.heroes.all();
    for (std::size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i) {
        slots[i] = heroes[i].unit_idx;
    }
}

}  // namespace

void ensureSampleParty(Game& game) {
    Party party = game.data.formations.party();
    // One hero is enough to keep the whole party, even when it has no pet.
    if (party.heroes != PartySlots{}) {
        return;
    }
    fillWithFirstHeroes(game, party.heroes);
    if (const std::vector<Pet> pets = game.data.pets.all(); !pets.empty()) {
        party.pet = pets.front().up_index;
    }
    game.data.formations.setParty(party);
}

route::NineSlots ensureSampleNine(Game& game) {
    // The nine take the pet of the four.
    ensureSampleParty(game);
    RaidSlots heroes = game.data.formations.raidParty();
    if (heroes == RaidSlots{}) {
        fillWithFirstHeroes(game, heroes);
        game.data.formations.setRaidParty(heroes);
    }
    route::NineSlots party{};
    std::ranges::copy(heroes, party.begin());
    return party;
}

}  // namespace brimhold::drive
