/*
 * Writes what a battle brought into the player's stored heroes, items and pets, and logs the items
 * for analytics if the caller names a place.
 */
#include "common/flows/battle_gains.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"

namespace brimhold {
namespace {

void storePetProgress(Pets& pets, const PetProgress& progress) {
    // find() gives a copy, so nothing is stored until setPet() at the end. Progress for a pet that
    // the player data lacks is ignored.
    std::optional<Pet> pet = pets.find(progress.up_index);
    if (!pet) {
        return;
    }
    pet->pet_exp = progress.pet_exp.value_or(pet->pet_exp);
    // A pet_lv of 0 counts as no new level.
    const bool hasGrown = progress.pet_lv != 0 && progress.pet_lv != pet->pet_lv;
    // Without a new level, 0 does not stand for the top one.
    if (hasGrown || progress.max_exp.value_or(0) != 0) {
        // Without a new level, a max_exp of 0 leaves the old value; with one, the 0 is stored.
        pet->max_exp = progress.max_exp.value_or(pet->max_exp);
    }
    if (hasGrown) {
        pet->pet_lv = progress.pet_lv;
        std::optional<PetBookEntry> page = pets.bookEntry(pet->pet_index);
        // A new level with a max_exp of 0 is the top one, which the book page records too.
        if (page && pet->max_exp == 0) {
            page->max_yn = true;
            pets.setPetBook(*page);
        }
    }
    pets.setPet(*pet);
}

void logItems(Analytics& analytics, const std::vector<Item>& items, std::string_view place) {
    Json indices = Json::list();
    for (const Item& item : items) {
        indices.push(Json::object({{"index", item.idx}}));
    }
    analytics.logEvent("DUNGEON REWARD", Json::object({{"type", place}, {"item", indices}}));
}

}  // namespace

void storeBattleGains(Game& game, const BattleGains& gains, std::string_view place) {
    game.data.heroes.setUnit(gains.unit);
    game.data.items.setItem(gains.item);
    if (gains.pet) {
        storePetProgress(game.data.pets, *gains.pet);
    }
    if (!place.empty() && !gains.item.empty()) {
        logItems(game.analytics, gains.item, place);
    }
}

}  // namespace brimhold
