#include "common/flows/battle_gains.h"

#include "data/player_data.h"
#include "data/wire.h"
#include "shell/analytics.h"
#include "shell/game.h"

namespace brimhold {
namespace {

// The reply names only what a battle changes of a pet.
void storePetProgress(Pets& pets, const Json& progress) {
    std::optional<Pet> pet = pets.find(progress["up_index"].asInt64());
    if (!pet) {
        return;
    }
    pet->pet_exp = progress["pet_exp"].asInt64(pet->pet_exp);
    pet->max_exp = progress["max_exp"].asInt64(pet->max_exp);
    if (const int level = progress["pet_lv"].asInt(pet->pet_lv); level != pet->pet_lv) {
        pet->pet_lv = level;
        std::optional<PetBookEntry> page = pets.bookEntry(pet->pet_index);
        if (page && pet->max_exp == 0) {
            page->max_yn = true;
            pets.setPetBook(*page);
        }
    }
    pets.setPet(*pet);
}

void logItems(Analytics& analytics, const Json& items, std::string_view place) {
    Json indices = Json::list();
    for (const Json& item : wire::recordsOf(items)) {
        indices.push(Json::object({{"index", item["idx"]}}));
    }
    analytics.logEvent("DUNGEON REWARD", Json::object({{"type", place}, {"item", indices}}));
}

}  // namespace

void storeBattleGains(Game& game, const Json& reply, std::string_view place) {
    game.data.heroes.setUnit(reply["unit"]);
    game.data.items.setItem(reply["item"]);
    storePetProgress(game.data.pets, reply["pet"]);
    if (!place.empty() && reply.has("item")) {
        logItems(game.analytics, reply["item"], place);
    }
}

}  // namespace brimhold
