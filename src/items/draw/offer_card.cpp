/*
 * Draws one offer and keeps its figures in step with the server clock. The constructor lays out
 * the fixed parts, then the two buttons and the sale group, and must do so before it calls
 * refresh(), which writes into the texts those steps stored. A tap passes on the size alone, not
 * the price shown.
 */
#include "items/draw/offer_card.h"

#include <fmt/core.h>

#include "common/widgets/countdowns.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "texts/item_gacha.h"

namespace brimhold::items {
namespace {

namespace label = text::item_gacha;

// From the middle of the card.
constexpr Point kTitle{0, -166};
constexpr float kTitleWidth = 180;
constexpr Point kSaleTag{-120, -166};
constexpr Point kPicture{0, -46};
constexpr Point kCountdown{0, 56};
constexpr Size kCountdownSize{100, 25};
constexpr Point kDescription{0, 88};
constexpr float kDescriptionWidth = 270;
constexpr Point kTenButton{70, 140};
constexpr float kCountY = 179;

// From the middle of a button.
constexpr Point kCurrency{-42, 0};
constexpr Point kPrice{15, 0};
constexpr float kPriceWidth = 78;

}  // namespace

OfferCard::OfferCard(Game& game, const DrawOffer& offer, std::function<void(DrawSize)> onBuy)
    : Widget(game), offer_(offer), onBuy_(std::move(onBuy)) {
    const Canvas card = canvas();
    card.image("images/layer/win_hire_02.png");
    card.text(game.texts.nth(label::kChoiceHeroItem, offer.sub_type), kTitle,
              {.size = 22, .bold = true, .maxWidth = kTitleWidth, .outline = 2});
    card.image(fmt::format("images/icon/box_making_hero_item0{}.png", offer.sub_type), kPicture);
    card.text(game.texts.nth(label::kChoiceHeroItemone, offer.sub_type), kDescription,
              {.size = 17, .maxWidth = kDescriptionWidth});
    addButton(DrawSize::Single, -kTenButton.x);
    addButton(DrawSize::Ten, kTenButton.x);
    addSale();
    refresh();
    // A sale that is still to come counts here too, so its tag and prices appear by themselves
    // when it starts. A card built after the end needs no frame task, because its prices can no
    // longer change.
    if (game.serverClock.t() < offer.sale_end) {
        scope().eachFrame([this] { refresh(); });
    }
}

void OfferCard::addButton(DrawSize size, float x) {
    const Canvas face = canvas().on(canvas().labelledButton(
        {}, {x, kTenButton.y}, [this, size] { onBuy_(size); },
        {.sound = Click::Out, .name = fmt::format("draw_{}", codeOf(size))}));
    // Without a payable currency the button simply has no icon; it still shows a price and still
    // reports a tap.
    if (const auto currency = offer_.currency()) {
        face.image(
            currency == Currency::Ruby ? "images/icon/icon_ruby.png" : "images/icon/icon_gold.png",
            kCurrency, {.scale = 0.85F});
    }
    prices_[size] =
        face.text("", kPrice, {.size = 24, .bold = true, .maxWidth = kPriceWidth, .outline = 2});
    canvas().text(game_.texts(label::kDrawCount, codeOf(size)), {x, kCountY}, {.size = 20});
}

void OfferCard::addSale() {
    sale_ = canvas().group({}, "sale");
    sale_.image("images/icon/tag_sale.png", kSaleTag);
    sale_.rect(kCountdown, kCountdownSize, kBlack, {.cornerRadius = 10});
    countdown_ = sale_.text("", kCountdown, {.size = 16, .maxWidth = kCountdownSize.width - 8});
}

void OfferCard::refresh() {
    const ServerSeconds now = game_.serverClock.t();
    // The countdown belongs to this group, so hiding the group also hides the text that the next
    // line goes on writing outside a sale.
    sale_->visible = offer_.isOnSale(now);
    countdown_->setText(saleTimeLeft(offer_.sale_end - now));
    for (const auto& [size, text] : prices_) {
        text->setText(numberFormat(offer_.priceOf(size, now)));
    }
}

}  // namespace brimhold::items
