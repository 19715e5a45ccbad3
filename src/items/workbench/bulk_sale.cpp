/*
 * Asks before a bulk sale, showing a warning that fits the goods and the total. The answer travels
 * through the popup's onClose, which starts as onCancel, so closing without a sale cancels.
 * Selling swaps in onSell and then closes.
 */
#include "items/workbench/bulk_sale.h"

#include "shell/popups/modal.h"

namespace brimhold::items {
namespace {

// From the middle of the window.
constexpr Point kWarning{0, -62};
constexpr Point kTotal{0, -4};
constexpr float kLineWidth = 500;
constexpr Point kSell{-85, 92};
constexpr Point kCancel{85, 92};

}  // namespace

void askBulkSale(const Canvas& parent, const BulkSaleQuestion& question) {
    const auto popup =
        parent->add<Modal>(parent.game(), ModalOptions{.frame = "images/layer/win_popup.png",
                                                       .onClose = question.onCancel,
                                                       .name = "bulk_sale"});
    const Canvas window = popup->window();
    window.text(saleWarning(question.goods, question.warnings), kWarning,
                {.size = 22, .fill = palette::kCream, .maxWidth = kLineWidth, .name = "warning"});
    window.text(question.total, kTotal,
                {.size = 24,
                 .bold = true,
                 .fill = palette::kGold,
                 .maxWidth = kLineWidth,
                 .name = "total"});

    // The swap has to come before close(), or the cancel action would run in place of the sale.
    // onSell is copied, because question is only a reference and the press comes later.
    const auto sell = [popup, onSell = question.onSell] {
        popup->onClose = onSell;
        popup->close();
    };
    // Without a text for the sell button, both buttons are ready-made images and question.cancel
    // is not used.
    if (question.sell.empty()) {
        window.imageButton("images/button/button_ok.png", kSell, sell, {.name = "sell"});
        window.imageButton("images/button/button_cancel.png", kCancel, popup->closer(),
                           {.name = "cancel"});
        return;
    }
    constexpr auto kFace = "button_127x43_orange";
    window.labelledButton({.face = kFace, .text = question.sell}, kSell, sell, {.name = "sell"});
    window.labelledButton({.face = kFace, .text = question.cancel}, kCancel, popup->closer(),
                          {.name = "cancel"});
}

}  // namespace brimhold::items
