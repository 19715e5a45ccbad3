#include "battle/arena/arena_record.h"

#include "core/json.h"
#include "data/player_data.h"
#include "data/wire.h"

namespace brimhold::battle {
namespace {

std::optional<Pet> arenaPet(const Specs& specs, const Json& record) {
    const std::optional<Pet> pet = readFightingPet(specs, record);
    return pet && pet->is_arena ? pet : std::nullopt;
}

ArenaTeam playerTeam(const PlayerData& data, const Lineup& lineup, const Json& petRecord) {
    ArenaTeam team{.name = data.player->p_username, .pet = arenaPet(data.specs, petRecord)};
    for (const auto& hero : lineup) {
        if (hero) {
            team.heroes.push_back(*hero);
        }
    }
    if (team.pet && !data.pets.find(team.pet->up_index)) {
        team.pet.reset();
    }
    return team;
}

ArenaTeam opponentTeam(const Specs& specs, const Json& record) {
    const Json& monster = record["monster"];
    ArenaTeam team{.name = record["other"]["name"].asText(),
                   .rank = record["other"]["rank"].asText(),
                   .heroes = battleArenaSet(specs, setArena(specs, monster)),
                   .pet = arenaPet(specs, monster["pet"])};
    if (team.pet && team.pet->pet_lv <= 0) {
        team.pet.reset();
    }
    return team;
}

}  // namespace

std::optional<ArenaRecord> readArenaRecord(const PlayerData& data, bool practice) {
    const Json record = data.battle.startRecord().value_or(Json());
    const PartySlots heroes =
        practice ? data.formations.party().heroes
                 : wire::readLeniently<PartySlots>(record["player"]["position"], "the arena team");
    ArenaRecord read{.lineup = battleUnitSet(data, heroes, FormationUse::Arena),
                     .opponent = opponentTeam(data.specs, record),
                     .user_index = record["user_index"].integer()};
    read.player = playerTeam(data, read.lineup, record["player"]["pet"]);
    if (read.player.heroes.empty() || read.opponent.heroes.empty()) {
        return std::nullopt;
    }
    return read;
}

std::optional<Pet> readFightingPet(const Specs& specs, const Json& record) {
    if (!record.isObject()) {
        return std::nullopt;
    }
    Pet pet = readPet(record);
    const PetSpec* kind = specs.getPetInfo(pet.pet_index);
    if (kind == nullptr) {
        return std::nullopt;
    }
    pet.pet_class = kind->pet_class;
    return pet;
}

}  // namespace brimhold::battle
