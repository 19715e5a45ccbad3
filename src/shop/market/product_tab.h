// A tab that lists products: the shelf, the panel of the selected one, and buying it.
#pragma once

#include "common/widgets/countdowns.h"
#include "shell/popups/modal.h"
#include "shop/market/product_views.h"
#include "shop/market/shortage.h"

namespace brimhold::shop {

class ProductTab : public Widget {
public:
    // There must be at least one product. `item` is the kind of item to choose, or 0.
    ProductTab(Game& game, ShopTab tab, std::vector<ShopProduct> products, int item,
               ShowTab showTab);

private:
    std::size_t firstChoice(int item) const;
    void addShelf();
    void select(std::size_t row);
    void showProductInfo();
    void endSale(std::size_t row);

    void buyProduct(const ShopProduct& product);
    void buyRefill(const ShopProduct& product);
    void ask(const ShopProduct& product, TextId question);
    void send(int s_idx, int quantity);

    ShopTab tab_;
    std::vector<ShopProduct> products_;
    ShowTab showTab_;
    std::vector<ProductCell> cells_;
    std::size_t selected_ = 0;
    Canvas info_;
    Countdowns sales_;
    Handle<Modal> quantityDialog_;
};

}  // namespace brimhold::shop
