/*
 * Opens a popup for one design, with the item it makes on the left and the parts it takes on the
 * right. The design and its product are looked up in the game data first, and the popup opens only
 * when both are found. The product's and the recipe's halves are then drawn separately into the
 * same window, at fixed places measured from its middle.
 */
#include "items/collection/design_popup.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "items/forging/quality.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "texts/collection.h"

namespace brimhold::items {
namespace {

namespace label = text::collection;

// From the middle of the window.
constexpr Box kProductBox{-330, -200, 20, 150};
// The product's lines share x = -155, the middle of a box that runs from -330 to 20. If the box
// moves, they have to move with it.
constexpr Point kName{-155, -166};
constexpr Point kProduct{-155, -88};
constexpr Point kLevel{-155, -22};
constexpr Point kFirstRange{-155, 14};
constexpr Point kOptions{-155, 86};
// A weapon's two ranges stand at 14 and 46, clear of the options at 86. A third would land at 78
// and run into them.
constexpr Point kLineStep{0, 32};
constexpr float kLineWidth = 320;

constexpr Box kRecipeBox{32, -200, 330, 150};
constexpr Point kFirstCell{97, -152};
constexpr Size kCellPitch{142, 84};
constexpr int kCellsInRow = 2;
constexpr float kCellScale = 0.76F;
constexpr Point kCellCount{44, 0};
constexpr float kCellCountWidth = 52;
constexpr Point kOk{0, 188};

// Both arrays are indexed by the class's distance from Blue, so their order must follow the
// classes.
constexpr TextId kOptionTexts[] = {label::kOptions1, label::kOptions2, label::kOptions3};
constexpr TextId kSocketTexts[] = {label::kSockets1, label::kSockets2, label::kSockets3};

void addRanges(const Canvas& window, const ItemSpec& product, ItemClass itemClass) {
    // The book scales only the classes that it lists.
    const ItemClass scaledAs = itemClass >= ItemClass::Blue ? itemClass : ItemClass::Brown;
    // Moves down one step after each range, so a weapon fills two lines and anything else one.
    Point at = kFirstRange;
    const auto addRange = [&](TextId name, MainValue value) {
        // The range of the plain product is taken first and then scaled to the class of the
        // design, so one product can show different numbers under different designs.
        const ValueRange range = scaleByClass(rangeOf(product, value), scaledAs);
        window.text(fmt::format("{}{}~{}", window.game().texts(name), range.lower, range.upper), at,
                    {.size = 22, .fill = palette::kCream, .maxWidth = kLineWidth});
        at = at + kLineStep;
    };
    if (product.item_put_type == EquipSlot::Weapon) {
        addRange(label::kMinAtt, MainValue::MinDamage);
        addRange(label::kMaxAtt, MainValue::MaxDamage);
    } else {
        addRange(label::kDef, MainValue::Defence);
    }
}

void addProduct(const Canvas& window, const ItemSpec& product, ItemClass itemClass) {
    window.text(product.name, kName,
                {.size = 26,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kLineWidth,
                 .outline = 2,
                 .name = "product"});
    addFramedItem(window, product.item_image, itemClass, kProduct);
    window.text(fmt::format("Lv. {}", product.item_level), kLevel, {.size = 21, .bold = true});
    addRanges(window, product, itemClass);
    // Classes outside Blue to Orange have no text here, and both lines are left out. Blue gives
    // rank 0, the first text of each array.
    if (itemClass >= ItemClass::Blue && itemClass <= ItemClass::Orange) {
        const int rank = codeOf(itemClass) - codeOf(ItemClass::Blue);
        window.text(kOptionTexts[rank], kOptions,
                    {.size = 21, .fill = palette::kBlue, .maxWidth = kLineWidth});
        window.text(kSocketTexts[rank], kOptions + kLineStep,
                    {.size = 21, .fill = palette::kYellow, .maxWidth = kLineWidth});
    }
}

void addRecipe(const Canvas& window, const ItemDesignSpec& design) {
    // The design's d_item_idx goes in front with a count of 1, so that one loop draws it along
    // with the listed materials.
    std::vector<ItemDesignSpec::Material> parts{{design.d_item_idx, 1}};
    parts.insert(parts.end(), design.materials.begin(), design.materials.end());
    int place = 0;
    for (const auto& [id, count] : parts) {
        const ItemSpec* kind = window.game().data.specs.itemInfo(id);
        // An unknown item is skipped before `place` moves on, so the cells after it close up and
        // leave no gap.
        if (kind == nullptr) {
            continue;
        }
        // With two cells in a row, place 3 is row 1, column 1: an offset of 142 and 84 from the
        // first cell, at 239, -68.
        const int row = place / kCellsInRow;
        const Point offset{place % kCellsInRow * kCellPitch.width, row * kCellPitch.height};
        // The increment comes after the offset is worked out, so places count from 0 while the
        // names start at part_1.
        const Canvas cell = window.group(kFirstCell + offset, fmt::format("part_{}", ++place));
        cell.image("images/icon/box_take_item.png", {}, {.scale = kCellScale});
        addItemImage(cell, kind->item_image, {}, kCellScale);
        cell.text(count, kCellCount,
                  {.size = 24,
                   .bold = true,
                   .align = Align::Left,
                   .fill = palette::kCream,
                   .maxWidth = kCellCountWidth});
    }
}

}  // namespace

void openDesignPopup(Game& game, int d_item_idx) {
    const ItemDesignSpec* design = game.data.specs.designInfo(d_item_idx);
    // A missing design leaves the product null too, so the one check below covers both lookups,
    // and `design` can be followed freely after it.
    const ItemSpec* product =
        design != nullptr ? game.data.specs.itemInfo(design->d_m_item_idx) : nullptr;
    if (product == nullptr) {
        return;
    }
    const auto popup = openModal(game, {.frame = "images/layer/popup_guide_design.png",
                                        .closeOnTapOutside = true,
                                        .dim = 0.5F,
                                        .back = ModalOptions::Back::ClosesFirst,
                                        .name = "design_popup"});
    const Canvas window = popup->window();
    // The wells go in before the texts and pictures, which lie on top of them.
    for (const Box& box : {kProductBox, kRecipeBox}) {
        window.image("images/layer/inven_bag_well.png", box.center(), {.size = box.size()});
    }
    // The class comes from the design and not from the product; it decides the frame, the ranges
    // and the option lines.
    addProduct(window, *product, design->d_class);
    addRecipe(window, *design);
    window.imageButton("images/button/button_ok.png", kOk, popup->soleCloser(),
                       {.sound = Click::Out});
}

}  // namespace brimhold::items
