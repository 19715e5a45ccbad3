// The popup in which the player picks how many pieces of an item to buy.
#pragma once

#include "shell/popups/modal.h"
#include "shop/rules/products.h"

namespace brimhold::shop {

class QuantityDialog : public Modal {
public:
    // It stays open after `buy`, so that a refused purchase can be tried with fewer pieces.
    QuantityDialog(Game& game, ShopProduct product, std::function<void(int quantity)> buy);

private:
    Handle<Text> addField(TextId caption, float y, std::string name);
    void addStepButtons();
    void setQuantity(int quantity);

    ShopProduct product_;
    int maximum_ = 1;
    int quantity_ = 1;
    Handle<Text> quantityText_;
    Handle<Text> total_;
};

}  // namespace brimhold::shop
