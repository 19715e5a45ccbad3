// Who stands where in a party, and what the editors put right when they open.
#pragma once

#include <algorithm>
#include <optional>
#include <span>
#include <vector>

#include "data/player/formations.h"
#include "data/player/heroes.h"
#include "data/player/pets.h"

namespace brimhold {
class PlayerData;
}

namespace brimhold::formation {

// What an editor works on.
struct Draft {
    std::vector<Id> heroes;  // The unit_idx in each slot; 0 for an empty one.
    Id pet = 0;              // An up_index; 0 for none.
    int formation = 1;       // Counted from 1.

    template <class Slots>
    Slots slots() const {
        Slots slots{};
        std::copy_n(heroes.begin(), std::min(heroes.size(), slots.size()), slots.begin());
        return slots;
    }
};

// A member of the party trades places with whoever stands in the slot; a newcomer replaces them.
void placeHero(std::span<Id> party, Id unit_idx, int slot);
bool isEmpty(std::span<const Id> party);
// The first empty slot, as long as there is a hero left to put there.
std::optional<int> slotToFill(std::span<const Id> party, int heroesOwned);

// The heroes by their `s_num`. Of two with the same, the later counts.
PartySlots defenceTeam(std::span<const Hero> heroes);

// The formations that can be chosen, and whether another can be bought.
struct FormationChoice {
    int usable = 0;
    bool canAdd = false;

    // The number itself when the player has that formation, else 1.
    int orFirst(int number) const { return number >= 1 && number <= usable ? number : 1; }
};
FormationChoice formationChoice(const Formations& formations);

// These two empty the places of the stored parties whose hero or pet is no longer owned.
void dropLostHeroes(PlayerData& data);
// True when there was such a pet.
bool dropLostPet(PlayerData& data);

bool isPetSlotOpen(const PlayerData& data);
// The pet in use first; then by class, kind, level and enhancement, the highest first.
void sortForChooser(std::vector<Pet>& pets, Id petInUse);

}  // namespace brimhold::formation
