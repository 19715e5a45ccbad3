/*
 * Draws the selected design in two layers. The ground holds boxes and headings and needs no
 * recipe, while the panel over it is built from one recipe as a single group and handed back, so
 * the caller can swap it and leave the ground standing. The panel shows the product with its
 * predicted ranges and the promises of its class, then a cell for each ingredient, the gold price
 * and the craft button. It reads the recipe and decides nothing: a press on the button just runs
 * the caller's action, whether or not the materials suffice.
 */
#include "items/crafting/design_panel.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "common/items/material_popup.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/tutorial/tutorial.h"
#include "texts/item_create.h"

namespace brimhold::items {
namespace {

namespace label = text::item_create;

constexpr Point kProductHeading{626, 156};
constexpr Point kProductBox{626, 264};
constexpr Point kProduct{406, 250};
constexpr Point kLevel{406, 320};
constexpr Point kName{480, 212};
constexpr float kNameWidth = 420;
constexpr Point kFirstRange{480, 256};
constexpr Point kFirstPromise{722, 256};
// Used by the ranges and the promises alike, so the second line of both columns stands at y 290.
constexpr Point kLineStep{0, 34};
constexpr float kRangeWidth = 230;
constexpr float kPromiseWidth = 180;

constexpr Point kMaterialsHeading{514, 374};
constexpr Box kMaterialsWell{334, 396, 694, 600};
// Centre of the first cell. With the pitch below, the columns stand at x 398, 514 and 630, the
// middle one on the centre of the well. Rows at y 448 and 548 fit into its height, which makes
// room for six materials.
constexpr Point kFirstMaterial{398, 448};
constexpr Size kMaterialPitch{116, 100};
constexpr int kMaterialsInRow = 3;
constexpr Point kMaterialPicture{0, -10};
constexpr float kMaterialScale = 0.78F;
constexpr Point kMaterialCount{0, 33};
constexpr float kMaterialCountWidth = 94;

constexpr Box kPriceWell{706, 396, 918, 600};
constexpr Point kAnvil{812, 444};
constexpr Point kCoin{762, 508};
constexpr Point kCraftButton{812, 562};

std::string rangeText(const Texts& texts, const Recipe& recipe, MainValue value) {
    // Indexed by the code of `value`, so the order here has to follow the codes of MainValue.
    const std::string names[] = {texts(label::kMinAtt), texts(label::kMaxAtt),
                                 texts(label::kDefenceHeading), "HP"};
    // The range of the product's kind does not yet count the class. The design's class scales it,
    // as the crafted item's class does in craftingGauges.
    const ValueRange range = scaleByClass(rangeOf(recipe.product, value), recipe.design.item_class);
    return fmt::format("{} {} ~ {}", names[codeOf(value)], range.lower, range.upper);
}

void addProduct(const Canvas& panel, const Recipe& recipe) {
    const ItemClass itemClass = recipe.design.item_class;
    // The frame takes the design's class, the same one that scales the ranges and sets the
    // promises.
    addFramedItem(panel, recipe.product.item_image, itemClass, kProduct);
    panel.text(fmt::format("Lv.{}", recipe.product.item_level), kLevel,
               {.size = 21, .bold = true, .fill = palette::kCream});
    panel.text(recipe.product.name, kName,
               {.size = 27,
                .bold = true,
                .align = Align::Left,
                .fill = palette::kGoldGradient,
                .maxWidth = kNameWidth,
                .outline = 2,
                .name = "product"});
    // Moves down a line after each value: a product with damage fills two lines, other products
    // one.
    Point at = kFirstRange;
    for (const MainValue value : predictedValues(recipe.product)) {
        panel.text(
            rangeText(panel.game().texts, recipe, value), at,
            {.size = 22, .align = Align::Left, .fill = palette::kCream, .maxWidth = kRangeWidth});
        at = at + kLineStep;
    }
}

// A count of 0 leaves its line out, so a Green design shows neither. Sockets do not appear without
// the line above them, because socketCount is at most randomOptions.
void addPromises(const Canvas& panel, const Recipe& recipe) {
    const Texts& texts = panel.game().texts;
    if (const int options = randomOptions(recipe.design.item_class); options > 0) {
        panel.text(
            texts(label::kRandomAttribute) + " " + texts(label::kMany, options), kFirstPromise,
            {.size = 21, .align = Align::Left, .fill = palette::kSky, .maxWidth = kPromiseWidth});
    }
    if (const int sockets = socketCount(recipe.design.item_class, recipe.product.item_put_type);
        sockets > 0) {
        panel.text(
            texts(label::kJewelslotBtn, sockets), kFirstPromise + kLineStep,
            {.size = 21, .align = Align::Left, .fill = palette::kGold, .maxWidth = kPromiseWidth});
    }
}

void addIngredient(const Canvas& cell, const Ingredient& ingredient) {
    Game& game = cell.game();
    cell.image("images/icon/box_item_02.png", {}, {.size = Size{104, 94}});
    // A material that the game data does not know keeps its box and count and only lacks the
    // picture.
    if (const ItemSpec* material = game.data.specs.itemInfo(ingredient.id)) {
        addItemImage(cell, material->item_image, kMaterialPicture, kMaterialScale);
    }
    // Owned comes first: 3 pieces where 5 are needed read "3 / 5" in red, and 5 of 5 turn green.
    cell.text(fmt::format("{} / {}", ingredient.owned, ingredient.needed), kMaterialCount,
              {.size = 19,
               .bold = true,
               .fill = ingredient.owned >= ingredient.needed ? palette::kGreen : palette::kRed,
               .maxWidth = kMaterialCountWidth,
               .outline = 1,
               .name = "count"});
    // The ingredient is captured by value, because the recipe it belongs to may be gone by the
    // time of the tap.
    cell.button(cell, [&game, ingredient] { matItemInfo(game, ingredient.id, ingredient.owned); });
}

}  // namespace

void addDesignPanelGround(const Canvas& window) {
    window.image("images/menu/text_making_item.png", kProductHeading);
    window.image("images/layer/box_equipment.png", kProductBox);
    window.image("images/menu/text_need_material.png", kMaterialsHeading);
    // One picture serves both wells, stretched to 360 by 204 and to 212 by 204.
    for (const Box& well : {kMaterialsWell, kPriceWell}) {
        window.image("images/layer/craft_well.png", well.center(), {.size = well.size()});
    }
    window.image("images/layer/effect_making_02.png", kAnvil, {.scale = 0.36F});
}

Canvas addDesignPanel(const Canvas& window, const Recipe& recipe, Action onCraft) {
    const Canvas panel = window.group({}, "design_panel");
    addProduct(panel, recipe);
    addPromises(panel, recipe);
    for (int place = 0; place < std::ssize(recipe.ingredients); ++place) {
        // Place 4, the fifth ingredient, gets row 1 and column 1, so its offset is {116, 100} and
        // its centre {514, 548}.
        const int row = place / kMaterialsInRow;
        const Point offset{place % kMaterialsInRow * kMaterialPitch.width,
                           row * kMaterialPitch.height};
        addIngredient(panel.group(kFirstMaterial + offset, fmt::format("material_{}", place + 1)),
                      recipe.ingredients[place]);
    }
    addGoldPrice(panel, numberFormat(recipe.gold), kCoin, 24, palette::kGold);
    const auto button = panel.labelledButton({.text = label::kCreateItem}, kCraftButton,
                                             std::move(onCraft), {.name = "craft"});
    // Repeated for each panel, since each has a craft button of its own and the tutorial must not
    // keep the one of a removed panel.
    window.game().tutorial.getTarget("button_make", button);
    return panel;
}

}  // namespace brimhold::items
