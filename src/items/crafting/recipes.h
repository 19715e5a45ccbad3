// The designs that the player owns: what each makes, what it takes, and what may come of it.
#pragma once

#include <vector>

#include "data/player/item.h"
#include "data/specs/item_specs.h"
#include "items/forging/quality.h"

namespace brimhold::items {

struct Ingredient {
    int id = 0;
    int needed = 0;
    int owned = 0;

    bool suffices() const { return owned > 0 && owned >= needed; }
};

struct Recipe {
    Item design;
    ItemSpec product;
    int gold = 0;
    std::vector<Ingredient> ingredients;

    bool makeable() const;
    // Its first ingredient is a piece of equipment, which the player has to pick.
    bool consumesPiece() const;
};

// One for each design among `designs` that the game data knows. Ingredients are counted in `stock`.
std::vector<Recipe> recipesOf(const Specs& specs, const std::vector<Item>& designs,
                              const std::vector<Item>& stock);

// What a design's class promises.
int randomOptions(ItemClass itemClass);
int socketCount(ItemClass itemClass, EquipSlot slot);
// The values that are predicted for a product.
std::vector<MainValue> predictedValues(const ItemSpec& product);

// For a crafted item with the values that the server rolled.
std::vector<QualityGauge> craftingGauges(const Item& crafted, const ItemSpec& product);
// Whether the other players hear of it.
bool isWorthAnnouncing(ItemClass itemClass, Quality quality);

}  // namespace brimhold::items
