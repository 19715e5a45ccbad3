// The card of one offer, with its two price buttons and the countdown of its sale.
#pragma once

#include <map>

#include "common/widgets/countdowns.h"
#include "items/draw/offer.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class OfferCard : public Widget {
public:
    OfferCard(Game& game, const DrawOffer& offer, std::function<void(DrawSize)> onBuy);

private:
    void addButton(DrawSize size, float x);
    void showPrices();
    void startSale();

    DrawOffer offer_;
    std::function<void(DrawSize)> onBuy_;
    std::map<DrawSize, Handle<Text>> prices_;
    Countdowns countdown_;
    Task saleWatch_;
};

}  // namespace brimhold::items
