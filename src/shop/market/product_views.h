// The two pictures of a product: its cell on the shelf, and the panel that describes it.
#pragma once

#include "common/flows/offer_shop.h"
#include "shell/toolkit/canvas.h"
#include "shop/rules/products.h"

namespace brimhold::shop {

struct ProductCell {
    Handle<Image> selection;  // Hidden.
    // These two only during a sale. The text is empty.
    Handle<Image> saleMark;
    Handle<Text> saleTime;
};

ProductCell addProductCell(const Canvas& cell, ShopTab tab, const ShopProduct& product);

// Around the middle of the panel's background.
void addProductInfo(const Canvas& panel, ShopTab tab, const ShopProduct& product, Action buy);

void addProductImage(const Canvas& parent, ShopTab tab, const ShopProduct& product, Point at = {});

// The ruby, the coin, or the sign of the player's money.
void addCurrencyMark(const Canvas& parent, PriceType type, Point at);

// The dark rounded ground of a number.
void addValueBox(const Canvas& parent, Point at, Size size);

}  // namespace brimhold::shop
