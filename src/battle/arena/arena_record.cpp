/*
 * Builds the two teams of an arena battle from the start record in the player's data.
 * readArenaRecord chooses the player's slots, turns them into a lineup, and makes the player's
 * team from that lineup, so both hold the same heroes. Pets go through fightingPet and arenaPet,
 * then through one more check for their side. A pet that fails is dropped without stopping the
 * battle, but a side without heroes gives no record.
 */
#include "battle/arena/arena_record.h"

#include "data/player_data.h"

namespace brimhold::battle {
namespace {

struct Rival {
    std::string name;
    std::string rank;
    BRIMHOLD_FIELDS(name, rank)
};

struct RivalTeam : ArenaOpponent {
    std::optional<Pet> pet;

    void fields(Fields& f) {
        ArenaOpponent::fields(f);
        f.lenient("pet", pet);
    }
};

struct OwnTeam {
    PartySlots position{};
    std::optional<Pet> pet;

    void fields(Fields& f) {
        f("position", position);
        f.lenient("pet", pet);
    }
};

struct StartRecord {
    OwnTeam player;
    Rival other;
    RivalTeam monster;
    std::optional<Id> user_index;
    BRIMHOLD_FIELDS(player, other, monster, user_index)
};

// A pet passes only if its kind is known and its own is_arena flag is set.
std::optional<Pet> arenaPet(const Specs& specs, const std::optional<Pet>& record) {
    const std::optional<Pet> pet = fightingPet(specs, record);
    return pet && pet->is_arena ? pet : std::nullopt;
}

ArenaTeam playerTeam(const PlayerData& data, const Lineup& lineup, const OwnTeam& record) {
    ArenaTeam team{.name = data.player->p_username, .pet = arenaPet(data.specs, record.pet)};
    for (const auto& hero : lineup) {
        if (hero) {
            team.heroes.push_back(*hero);
        }
    }
    // The record alone is not enough for the player's pet: its up_index must also be found among
    // the pets now owned.
    if (team.pet && !data.pets.find(team.pet->up_index)) {
        team.pet.reset();
    }
    return team;
}

ArenaTeam opponentTeam(const Specs& specs, StartRecord& record) {
    // setArena works on record.monster before battleArenaSet builds the heroes from it, so keep
    // this order.
    setArena(specs, record.monster);
    ArenaTeam team{.name = record.other.name,
                   .rank = record.other.rank,
                   .heroes = battleArenaSet(specs, record.monster),
                   .pet = arenaPet(specs, record.monster.pet)};
    if (team.pet && team.pet->pet_lv <= 0) {
        team.pet.reset();
    }
    return team;
}

}  // namespace

std::optional<ArenaRecord> readArenaRecord(const PlayerData& data, bool practice) {
    // A missing record becomes an empty one, and the hero check below then ends the reading.
    StartRecord record = data.battle.startRecord<StartRecord>().value_or(StartRecord{});
    const PartySlots heroes = practice ? data.formations.party().heroes : record.player.position;
    ArenaRecord read{.lineup = battleUnitSet(data, heroes, FormationUse::Arena),
                     .opponent = opponentTeam(data.specs, record),
                     .user_index = record.user_index};
    read.player = playerTeam(data, read.lineup, record.player);
    if (read.player.heroes.empty() || read.opponent.heroes.empty()) {
        return std::nullopt;
    }
    return read;
}

std::optional<Pet> fightingPet(const Specs& specs, std::optional<Pet> pet) {
    const PetSpec* kind = pet ? specs.getPetInfo(pet->pet_index) : nullptr;
    if (kind == nullptr) {
        return std::nullopt;
    }
    // `pet` is a copy, so the caller's record keeps its own class.
    pet->pet_class = kind->pet_class;
    return pet;
}

}  // namespace brimhold::battle
