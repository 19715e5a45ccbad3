/*
 * Holds the rules for slots, pets and formations that the editors share. A party is a span of ids
 * in which 0 is an empty slot, so the same functions serve four slots and nine. The two cleanups
 * change a copy of the stored party and write it back only when something was lost.
 */
#include "formation/rules/party_rules.h"

#include <algorithm>
#include <tuple>

#include "data/player_data.h"
#include "data/specs/story_rules.h"

namespace brimhold::formation {
namespace {

void dropLost(std::span<Id> party, const Heroes& owned) {
    std::ranges::replace_if(
        party, [&owned](Id unit_idx) { return !owned.find(unit_idx); }, 0);
}

}  // namespace

void placeHero(std::span<Id> party, Id unit_idx, int slot) {
    // The trade comes before the write below, which would otherwise wipe out whoever stands in the
    // slot. In {7, 8, 0}, placing 8 in slot 0 gives {8, 7, 0}, while a newcomer 9 gives {9, 8, 0}.
    if (const auto former = std::ranges::find(party, unit_idx); former != party.end()) {
        *former = party[slot];
    }
    party[slot] = unit_idx;
}

bool isEmpty(std::span<const Id> party) {
    return std::ranges::count(party, 0) == std::ssize(party);
}

std::optional<int> slotToFill(std::span<const Id> party, int heroesOwned) {
    const auto empty = std::ranges::find(party, 0);
    const auto filled = std::ssize(party) - std::ranges::count(party, 0);
    // For {5, 0, 6, 0} a player with three heroes gets slot 1, and one with two gets none, as both
    // already stand.
    if (empty == party.end() || filled >= heroesOwned) {
        return std::nullopt;
    }
    return static_cast<int>(empty - party.begin());
}

PartySlots defenceTeam(std::span<const Hero> heroes) {
    PartySlots team{};
    for (const Hero& hero : heroes) {
        // s_num counts from 1; heroes with a number outside the party are left out.
        if (hero.s_num >= 1 && hero.s_num <= kPartySize) {
            team[hero.s_num - 1] = hero.unit_idx;
        }
    }
    return team;
}

FormationChoice formationChoice(const Formations& formations) {
    const int most = formations.getPositionEtc().max_cnt;
    // Of at most 5 formations with 3 owned, 3 are usable and another can be added.
    const int usable = std::min(most, static_cast<int>(formations.getPositionOption().size()));
    return {.usable = usable, .canAdd = usable < most};
}

void dropLostHeroes(PlayerData& data) {
    Party party = data.formations.party();
    dropLost(party.heroes, data.heroes);
    if (party != data.formations.party()) {
        data.formations.setParty(party);
    }

    RaidSlots nine = data.formations.raidParty();
    dropLost(nine, data.heroes);
    if (nine != data.formations.raidParty()) {
        data.formations.setRaidParty(nine);
    }
}

bool dropLostPet(PlayerData& data) {
    Party party = data.formations.party();
    // Having no pet at all is not a loss, so that gives false as well.
    if (party.pet == 0 || data.pets.find(party.pet)) {
        return false;
    }
    party.pet = 0;
    data.formations.setParty(party);
    return true;
}

bool isPetSlotOpen(const PlayerData& data) {
    return std::ssize(data.progress.openChapters()) >= kDragonHallChapter;
}

void sortForChooser(std::vector<Pet>& pets, Id petInUse) {
    // The tuples compare from left to right, and true is greater than false, which brings the pet
    // in use to the front.
    std::ranges::stable_sort(pets, std::greater{}, [petInUse](const Pet& pet) {
        return std::tuple(pet.up_index == petInUse, pet.pet_class, pet.pet_index, pet.pet_lv,
                          pet.upgrade);
    });
}

}  // namespace brimhold::formation
