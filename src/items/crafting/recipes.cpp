/*
 * Joins the owned designs with the game data and the stock into recipes, and holds the rules on
 * what a class promises and how a crafted item is measured. A recipe is a snapshot: makeable and
 * consumesPiece answer from the counts and ids stored in it, so it has to be built again when the
 * stock changes. The other functions depend only on their arguments.
 */
#include "items/crafting/recipes.h"

#include <algorithm>

#include "data/specs/specs.h"
#include "items/inventory/bag_rules.h"

namespace brimhold::items {
namespace {

// Item ids, with both bounds included: 315 is a plain material, 316 is not.
constexpr ValueRange kPlainMaterials[] = {{310, 315}, {954, 993}, {1419, 1433}};

// For a necklace or ring whose kind names no hit points. The gauge then climbs to the upper bound
// of class 1.
constexpr ValueRange kUnknownHp{10, 20};

std::vector<Ingredient> ingredientsOf(const ItemDesignSpec& design,
                                      const std::vector<Item>& stock) {
    std::vector<Ingredient> ingredients;
    for (const auto& [id, needed] : design.materials) {
        // An id of 0 ends the list, and whatever follows it is ignored.
        if (id == 0) {
            break;
        }
        ingredients.push_back({.id = id, .needed = needed, .owned = piecesOf(stock, id)});
    }
    return ingredients;
}

}  // namespace

// Gold is not looked at. A recipe without ingredients counts as makeable.
bool Recipe::makeable() const {
    return std::ranges::all_of(ingredients, &Ingredient::suffices);
}

bool Recipe::consumesPiece() const {
    // The check for an empty list guards front(). Later ingredients do not matter here.
    return !ingredients.empty() &&
           std::ranges::none_of(kPlainMaterials, [id = ingredients.front().id](ValueRange ids) {
               return id >= ids.lower && id <= ids.upper;
           });
}

std::vector<Recipe> recipesOf(const Specs& specs, const std::vector<Item>& designs,
                              const std::vector<Item>& stock) {
    std::vector<Recipe> recipes;
    for (const Item& item : designs) {
        // Items that are no design, and designs whose spec or product is unknown, are skipped. The
        // result may thus be shorter than `designs`, and an index into one does not fit the other.
        const ItemDesignSpec* design =
            item.item_type == ItemType::Design ? specs.getDoanSpec(item.id) : nullptr;
        if (const ItemSpec* product =
                design != nullptr ? specs.itemInfo(design->d_m_item_idx) : nullptr) {
            recipes.push_back({item, *product, design->d_gold, ingredientsOf(*design, stock)});
        }
    }
    return recipes;
}

int randomOptions(ItemClass itemClass) {
    // Green gives 0, and classes below it are raised to Green. Classes above Orange count as
    // Orange.
    return codeOf(std::clamp(itemClass, ItemClass::Green, ItemClass::Orange)) -
           codeOf(ItemClass::Green);
}

int socketCount(ItemClass itemClass, EquipSlot slot) {
    // An accessory gets one socket fewer. The lower bound keeps a Green one at 0 instead of -1.
    return std::max(0, randomOptions(itemClass) - (isAccessory(slot) ? 1 : 0));
}

std::vector<MainValue> predictedValues(const ItemSpec& product) {
    // Damage decides first, then hit points; defence is what remains when the kind names neither.
    if (product.item_dmg_min_min > 0) {
        return {MainValue::MinDamage, MainValue::MaxDamage};
    }
    return {product.item_hp_min > 0 ? MainValue::Hp : MainValue::Defence};
}

std::vector<QualityGauge> craftingGauges(const Item& crafted, const ItemSpec& product) {
    // Chosen by the rolled values: damage goes before defence, and hit points are the fallback.
    MainValue ofAccessory = crafted.b_def > 0 ? MainValue::Defence : MainValue::Hp;
    if (crafted.b_min > 0 && crafted.b_max > 0) {
        ofAccessory = MainValue::MinDamage;
    }
    if (isAccessory(crafted.item_put_type) && ofAccessory == MainValue::Hp &&
        product.item_hp_min == 0) {
        return {QualityGauge(MainValue::Hp, scaleByClass(kUnknownHp, crafted.item_class),
                             kUnknownHp.upper)};
    }
    return qualityGauges(crafted, product, ofAccessory);
}

// Violet and above count at whatever quality, Blue only as a masterwork.
bool isWorthAnnouncing(ItemClass itemClass, Quality quality) {
    return itemClass >= ItemClass::Violet ||
           (itemClass == ItemClass::Blue && quality == Quality::Masterwork);
}

}  // namespace brimhold::items
