// The popup in which the player picks how many pieces of an item to buy.
#pragma once

#include "shell/popups/modal.h"
#include "shop/rules/products.h"

namespace brimhold::shop {

class QuantityDialog : public Modal {
public:
    // It stays open after `onBuy`, so that a refused purchase can be tried with fewer pieces.
    QuantityDialog(Game& game, ShopProduct product, std::function<void(int quantity)> onBuy);

private:
    Handle<Text> addField(TextId caption, float y, std::string name);
    void addStepButtons();
    void setQuantity(int quantity);
    void buy();

    ShopProduct product_;
    std::function<void(int quantity)> onBuy_;
    int maximum_ = 1;
    int quantity_ = 1;
    std::int64_t shownTotal_ = 0;
    Handle<Text> quantityText_;
    Handle<Text> total_;
};

}  // namespace brimhold::shop
