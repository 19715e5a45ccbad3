/*
 * Orders the shop's products and works out their tags, prices and quantities. listProducts() must
 * run first, because effectivePrice() relies on the b_sale it sets.
 */
#include "shop/rules/products.h"

#include <algorithm>

namespace brimhold::shop {

std::vector<ShopProduct> listProducts(std::vector<ShopProduct> products, ServerSeconds now) {
    std::ranges::stable_sort(products, {}, &ShopProduct::s_sort);
    for (ShopProduct& product : products) {
        product.b_sale = shownTag(product, now) == Tag::Sale;
    }
    return products;
}

Tag shownTag(const ShopProduct& product, ServerSeconds now) {
    return product.s_dt_start < now && now < product.s_dt_end ? product.s_tag : Tag::None;
}

int effectivePrice(const ShopProduct& product, ServerSeconds now) {
    // A sale that starts after listing does not lower the price until the products are listed
    // again, but one that ends stops counting at once.
    return product.b_sale && now < product.s_dt_end ? product.s_sale_price : product.s_price;
}

std::optional<Price> priceOf(const ShopProduct& product, ServerSeconds now, int quantity) {
    // Widened before multiplying, so a large quantity does not overflow an int.
    const std::int64_t total = std::int64_t{effectivePrice(product, now)} * quantity;
    switch (product.s_price_type) {
        case PriceType::Ruby:
            return Price{Currency::Ruby, total};
        case PriceType::Gold:
            return Price{Currency::Gold, total};
        default:
            return std::nullopt;
    }
}

int stepQuantity(int quantity, int step, int maximum) {
    // The lower bound is applied last, so a maximum of 0 still gives 1; 3 plus 10 with a maximum
    // of 5 gives 5.
    return std::max(1, std::min(quantity + step, maximum));
}

}  // namespace brimhold::shop
