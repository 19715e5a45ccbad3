/*
 * Builds a popup from the given options: picture, name, price and text of a jewel above a row of
 * three buttons. Taking out and enhancing are left to the caller's actions.
 */
#include "items/inventory/jewel_popup.h"

#include <fmt/core.h>

#include "common/items/item_summary.h"
#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "shell/popups/modal.h"
#include "texts/inventory.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;

constexpr float kButtonsY = 98;
constexpr float kButtonPitch = 160;

}  // namespace

void openJewelPopup(Game& game, const JewelPopupOptions& options) {
    const Item& jewel = options.jewel;
    const auto popup = openModal(
        game, {.frame = "images/layer/win_popup.png", .dim = 0.5F, .name = "jewel_popup"});
    const Canvas window = popup->window();
    window.image("images/icon/box_take_item.png", kSummaryPicture);
    addItemImage(window, jewel.item_image, kSummaryPicture);
    // The price is the removal fee, not the jewel's own price. A jewel named Ruby at level 3 reads
    // Ruby Lv.3.
    addItemSummary(window, {.name = fmt::format("{} Lv.{}", trim(jewel.name), jewel.item_level),
                            .price = options.removalGold,
                            .description = jewel.item_content});

    // Both captures are copies, because options is only a reference and the button is pressed
    // after this function has returned. Closing comes first, so onRemove can open a popup of its
    // own without this one beneath it.
    const auto remove = [popup, onRemove = options.onRemove] {
        popup->close();
        onRemove();
    };
    window.labelledButton({.face = "button_127x43_orange", .text = label::kTakeoffBtn, .size = 20},
                          {-kButtonPitch, kButtonsY}, remove, {.name = "remove_jewel"});
    window.labelledButton({.face = "button_127x43_yellow", .text = label::kUpgradeBtn, .size = 20},
                          {0, kButtonsY}, options.onEnhance, {.name = "enhance_jewel"});
    window.labelledButton({.text = label::kConfirmBtn, .size = 20}, {kButtonPitch, kButtonsY},
                          popup->closer(), {.sound = Click::Out, .name = "ok"});
}

}  // namespace brimhold::items
