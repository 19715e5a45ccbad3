// The card of one offer, with its two price buttons and the countdown of its sale.
#pragma once

#include <map>

#include "items/draw/offer.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class OfferCard : public Widget {
public:
    OfferCard(Game& game, const DrawOffer& offer, std::function<void(DrawSize)> onBuy);

private:
    void addButton(DrawSize size, float x);
    void addSale();
    // Keeps to the clock, so that the card never shows another price than a tap asks for.
    void refresh();

    DrawOffer offer_;
    std::function<void(DrawSize)> onBuy_;
    std::map<DrawSize, Handle<Text>> prices_;
    Canvas sale_;
    Handle<Text> countdown_;
};

}  // namespace brimhold::items
