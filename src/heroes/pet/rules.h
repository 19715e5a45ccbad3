// How pets are ordered, priced, enhanced, fused and summoned.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/player/pets.h"
#include "data/player/price.h"
#include "data/specs/unit_specs.h"

namespace brimhold {
class PlayerData;
class Specs;
}  // namespace brimhold

namespace brimhold::heroes {

inline constexpr int kTopPetLevel = 30;
inline constexpr int kTopPetUpgrade = 5;
inline constexpr int kTopPetClass = 6;
inline constexpr int kPetsInRow = 4;
inline constexpr int kLargestNest = 100;

// Each is named after its keys, of which the highest comes first.
enum class PetOrder { ClassKindLevel, LevelClassKind, ClassLevelUpgrade, LevelClassUpgrade };

void sortPets(std::vector<Pet>& pets, PetOrder order);

bool isFormationPet(const PlayerData& data, const Pet& pet);
// The pets of the party, of the arena team and of a castle's garrison are neither sold nor used up.
bool isProtected(const PlayerData& data, const Pet& pet);

// The cells of a grid: the nest's places, or as many whole rows as the listed pets need.
int shownCapacity(int nest_slot, int listedPets);

// The two differ only for a capacity that does not fill its last row.
enum class ExtensionPricing { WholeRows, Proportional };

// In rubies.
double extensionPrice(int capacity, ExtensionPricing pricing);

struct AttackRange {
    std::int64_t low = 0;
    std::int64_t high = 0;
};

AttackRange attackRange(const PetSpec& kind, int level, int upgrade);

struct PetExperience {
    int percent = 0;
    std::string text;  // "40% (360)", with what the next level still takes
};

PetExperience experienceOf(const Pet& pet);

std::int64_t salePrice(const Specs& specs, std::span<const Pet> pets);

// All zeros for a pair that the game data does not know.
PetEnhanceSpec enhancementTerms(std::span<const PetEnhanceSpec> rows, const Pet& base,
                                const Pet& material);

bool isFullyGrown(const Pet& pet);
bool areFusionPartners(const Pet& first, const Pet& second);

enum class BookState { Undiscovered, Owned, RewardOpen, Rewarded };

BookState bookState(std::span<const PetBookEntry> book, int pet_index);

enum class Egg { Pale = 1, Golden = 2 };

struct SummonOffer {
    PetGachaSpec spec;
    int position = 0;  // From 1. Hidden offers count too.

    Egg egg() const { return position % 2 == 1 ? Egg::Pale : Egg::Golden; }
};

// The open offers, in the order of their cards.
std::vector<SummonOffer> summonOffers(std::vector<PetGachaSpec> specs);

inline constexpr int kEggsInBatch = 10;

// One draw or a batch of them, for a currency or for tickets.
struct Draw {
    int eggs = 1;
    bool byTicket = false;
};

// Nothing for tickets, and where the offer names no currency that can be spent.
std::optional<Price> drawPrice(const PetGachaSpec& offer, Draw draw);

}  // namespace brimhold::heroes
