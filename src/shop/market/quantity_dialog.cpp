/*
 * Lets the player step a quantity up and down, shows what it costs, and hands the chosen number to
 * onBuy_. Each change goes through setQuantity(), which sets the number, both texts, the
 * remembered total and the colour together, so they cannot drift apart. buy() runs it once more to
 * price the purchase afresh before it calls onBuy_. The dialog itself sends nothing.
 */
#include "shop/market/quantity_dialog.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "shop/market/product_views.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

// From the middle of the window.
constexpr Point kProduct{-172, -52};
constexpr Point kName{-172, 22};
constexpr float kNameWidth = 170;
constexpr float kQuantityY = -92;
constexpr float kTotalY = -42;
constexpr float kCaptionX = -62;
constexpr float kCaptionWidth = 90;
constexpr float kFieldX = 140;
constexpr Size kFieldSize{200, 38};
constexpr float kValueRight = 224;
// The field spans 40 to 240. A value ends at 224 and reaches back to 84 at most, clear of the
// currency mark at 62.
constexpr float kValueWidth = 140;
constexpr float kCurrencyX = 62;
constexpr Point kFirstStep{-32, 16};
constexpr float kStepPitch = 80;
constexpr Point kBuy{-80, 92};
constexpr Point kCancel{80, 92};

// Each step also names its button picture, with the sign: button_-1.png, button_+5.png. A new step
// needs a picture of that name, and room in the row, which runs from -32 to 208.
constexpr std::array kSteps{-1, 1, 5, 10};

}  // namespace

QuantityDialog::QuantityDialog(Game& game, ShopProduct product, std::function<void(int)> onBuy)
    : Modal(game, {.frame = "images/layer/win_popup.png", .dim = 0.5F, .name = "quantity_dialog"}),
      product_(std::move(product)),
      onBuy_(std::move(onBuy)) {
    // For an item without a spec the maximum stays 1. The lower bound of 1 does the same for a
    // spec that says 0.
    if (const ItemSpec* item = game.data.specs.itemInfo(product_.s_item_id)) {
        maximum_ = std::max(1, item->item_max_num);
    }
    window().image("images/icon/box_take_item.png", kProduct);
    addProductImage(window(), ShopTab::Items, product_, kProduct);
    window().text(product_.s_name, kName,
                  {.size = 20, .fill = palette::kCream, .maxWidth = kNameWidth, .outline = 1});
    quantityText_ = addField(text::market::kQuantity, kQuantityY, "quantity");
    total_ = addField(text::market::kPrice, kTotalY, "total");
    addCurrencyMark(window(), product_.s_price_type, {kCurrencyX, kTotalY});
    addStepButtons();
    window().imageButton("images/button/button_buy.png", kBuy, [this] { buy(); });
    window().imageButton("images/button/button_cancel.png", kCancel, closer(),
                         {.sound = Click::Out});
    // This comes last because it writes to quantityText_ and total_, which must exist by then.
    setQuantity(1);
}

// The value starts empty; the caller keeps the handle, and setQuantity() fills it.
Handle<Text> QuantityDialog::addField(TextId caption, float y, std::string name) {
    window().text(
        caption, {kCaptionX, y},
        {.size = 21, .align = Align::Left, .fill = palette::kGold, .maxWidth = kCaptionWidth});
    addValueBox(window(), {kFieldX, y}, kFieldSize);
    return window().text({}, {kValueRight, y},
                         {.size = 23,
                          .bold = true,
                          .align = Align::Right,
                          .maxWidth = kValueWidth,
                          .name = std::move(name)});
}

void QuantityDialog::addStepButtons() {
    Point at = kFirstStep;
    for (const int step : kSteps) {
        window().imageButton(fmt::format("images/button/button_{:+}.png", step), at,
                             [this, step] { setQuantity(stepQuantity(quantity_, step, maximum_)); },
                             {.sound = Click::Purchase});
        at.x += kStepPitch;
    }
}

void QuantityDialog::setQuantity(int quantity) {
    quantity_ = quantity;
    // One reading of the clock serves both prices, so the end of a sale cannot fall between them.
    const ServerSeconds now = game_.serverClock.t();
    const auto price = priceOf(product_, now, quantity);
    quantityText_->setText(fmt::format("{} / {}", quantity, maximum_));
    // Widened before multiplying: 50,000 pieces at 50,000 make 2,500,000,000, more than a 32-bit
    // int holds.
    shownTotal_ = std::int64_t{effectivePrice(product_, now)} * quantity;
    total_->setText(std::to_string(shownTotal_));
    // The colour only warns; the server decides.
    total_->tint = price && !canAfford(game_, *price) ? palette::kRed : kWhite;
}

// A sale may have ended since the total was shown. Only what the player has seen is paid.
void QuantityDialog::buy() {
    // Saved first, because setQuantity() overwrites shownTotal_. Three pieces at 80 show 240; if
    // the price is now 100, the total becomes 300 and a notice says so. The dialog then shows 300,
    // and a second press buys.
    const std::int64_t seen = shownTotal_;
    setQuantity(quantity_);
    if (shownTotal_ == seen) {
        onBuy_(quantity_);
    } else {
        game_.popups.notice(game_.texts(text::market::kNewPrice, numberFormat(shownTotal_)));
    }
}

}  // namespace brimhold::shop
