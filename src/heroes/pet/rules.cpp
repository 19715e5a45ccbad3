/*
 * Holds the pet rules that the pages share, as free functions that keep no state and work from the
 * arguments alone. Sorting and capacity serve the grid, while offers and draw prices serve the
 * summon page. Missing data mostly turns into a neutral answer, such as a zero price, an empty
 * spec or no price, so callers have to test for it.
 */
#include "heroes/pet/rules.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

#include "core/numbers.h"
#include "data/player_data.h"
#include "data/stats/pet_stats.h"

namespace brimhold::heroes {
namespace {

constexpr int kSmallestNest = 16;
// Keeps an absurd `nest_slot` from filling the memory with empty cells.
constexpr int kMostEmptyCells = 1000;
constexpr int kRubiesForEachRow = 5;

// The orders with three keys leave the fourth element at zero. It is then equal for all pets and
// decides nothing.
std::array<int, 4> sortKeys(const Pet& pet, PetOrder order) {
    switch (order) {
        case PetOrder::ClassKindLevel:
            return {pet.pet_class, pet.pet_index, pet.pet_lv};
        case PetOrder::LevelClassKind:
            return {pet.pet_lv, pet.pet_class, pet.pet_index};
        case PetOrder::ClassLevelUpgrade:
            return {pet.pet_class, pet.pet_lv, pet.upgrade, pet.pet_index};
        case PetOrder::LevelClassUpgrade:
            return {pet.pet_lv, pet.pet_class, pet.upgrade, pet.pet_index};
    }
    return {};
}

}  // namespace

void sortPets(std::vector<Pet>& pets, PetOrder order) {
    // Keys run from high to low. The negated up_index puts the lower up_index first among equal
    // pets, which keeps the order the same from one sort to the next.
    std::ranges::sort(pets, std::greater{}, [order](const Pet& pet) {
        return std::pair(sortKeys(pet, order), -pet.up_index);
    });
}

bool isFormationPet(const PlayerData& data, const Pet& pet) {
    // A zero up_index matches nothing, even when the party's own pet field is zero.
    return pet.up_index != 0 && pet.up_index == data.formations.party().pet;
}

bool isProtected(const PlayerData& data, const Pet& pet) {
    return pet.is_arena || isFormationPet(data, pet) ||
           std::ranges::count(data.conquest.guards, pet.up_index) > 0;
}

int shownCapacity(int nest_slot, int listedPets) {
    // Rounds up to whole rows: 17 pets need 5 rows, so a nest of 16 shows 20 cells. The limit on
    // empty cells applies to nest_slot and cannot hide a listed pet.
    const int rowsNeeded = (listedPets + kPetsInRow - 1) / kPetsInRow;
    return std::max(std::min(nest_slot, kMostEmptyCells), rowsNeeded * kPetsInRow);
}

double extensionPrice(int capacity, ExtensionPricing pricing) {
    // At 18 cells half a row has been added. WholeRows counts it as 0 and asks 5, Proportional
    // asks 1.5 * 5 = 7.5. At 20 cells both ask 10.
    const double addedRows = static_cast<double>(capacity - kSmallestNest) / kPetsInRow;
    const double counted =
        pricing == ExtensionPricing::WholeRows ? std::floor(addedRows) : addedRows;
    return std::max(0.0, (counted + 1) * kRubiesForEachRow);
}

AttackRange attackRange(const PetSpec& kind, int level, int upgrade) {
    const double attack = dmgfcn(kind, level, upgrade);
    return {toInt64(std::floor(attack * 0.9)), toInt64(std::floor(attack * 1.1))};
}

PetExperience experienceOf(const Pet& pet) {
    // Without a positive max_exp there is nothing to divide by, so the level alone decides between
    // full and empty.
    if (pet.max_exp <= 0) {
        return pet.pet_lv > 1 ? PetExperience{100, "Max"} : PetExperience{0, "0% (0)"};
    }
    const double share = 100 * static_cast<double>(pet.pet_exp) / static_cast<double>(pet.max_exp);
    const int percent = std::clamp(floorToInt(share), 0, 100);
    return {percent, fmt::format("{}% ({})", percent, pet.max_exp - pet.pet_exp)};
}

std::int64_t salePrice(const Specs& specs, std::span<const Pet> pets) {
    std::int64_t gold = 0;
    for (const Pet& pet : pets) {
        if (const PetSpec* kind = specs.getPetInfo(pet.pet_index)) {
            gold += kind->sell_price;
        }
    }
    return gold;
}

PetEnhanceSpec enhancementTerms(std::span<const PetEnhanceSpec> rows, const Pet& base,
                                const Pet& material) {
    // Searches from the end, so the last of several matching rows wins. Of the material only the
    // class counts.
    const auto last = std::find_if(rows.rbegin(), rows.rend(), [&](const PetEnhanceSpec& row) {
        return row.pet_upgrade == base.upgrade && row.pet_class == base.pet_class &&
               row.r_pet_class == material.pet_class;
    });
    return last == rows.rend() ? PetEnhanceSpec{} : *last;
}

bool isFullyGrown(const Pet& pet) {
    return pet.pet_lv == kTopPetLevel && pet.upgrade == kTopPetUpgrade;
}

bool areFusionPartners(const Pet& first, const Pet& second) {
    // The kind is not compared: two different pets of equal class, level and upgrade are partners.
    return first.pet_class == second.pet_class && first.pet_lv == second.pet_lv &&
           first.upgrade == second.upgrade;
}

BookState bookState(std::span<const PetBookEntry> book, int pet_index) {
    const auto entry = std::ranges::find(book, pet_index, &PetBookEntry::pet_index);
    if (entry == book.end()) {
        return BookState::Undiscovered;
    }
    // The reward flag has no effect until max_yn is set.
    if (!entry->max_yn) {
        return BookState::Owned;
    }
    return entry->reward_yn ? BookState::Rewarded : BookState::RewardOpen;
}

std::vector<SummonOffer> summonOffers(std::vector<PetGachaSpec> specs) {
    std::ranges::stable_sort(specs, {}, &PetGachaSpec::sort);
    std::vector<SummonOffer> offers;
    for (int index = 0; index < std::ssize(specs); ++index) {
        if (specs[index].open_yn) {
            // The position is taken before closed offers drop out, because it decides the egg. If
            // the second of three is closed, the others keep 1 and 3.
            offers.push_back({.spec = specs[index], .position = index + 1});
        }
    }
    return offers;
}

std::optional<Price> drawPrice(const PetGachaSpec& offer, Draw draw) {
    const bool single = draw.eggs == 1;
    const RewardType type = single ? offer.spend_type : offer.ten_type;
    // Filters out types that are no currency before the cast below. An offer without a spend_type
    // has no price for a batch either.
    if (draw.byTicket || offer.spend_type <= RewardType::None || type <= RewardType::None ||
        type > RewardType::Spirit || type == RewardType::Item) {
        return std::nullopt;
    }
    return Price{static_cast<Currency>(type), single ? offer.spend_amount : offer.ten_amount};
}

}  // namespace brimhold::heroes
