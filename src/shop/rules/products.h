// What the shop sells, and the rules of its prices, sales and quantities.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"
#include "data/player/price.h"

namespace brimhold::shop {

enum class PriceType { None, Ruby, Gold, Money = 4 };

// Any further code looks like a sale, but does not lower the price.
enum class Tag { None, New, Hot, Sale };

// The `s_idx` of the two refills.
inline constexpr int kApRefill = 1;
inline constexpr int kBpRefill = 2;

struct ShopProduct {
    int s_idx = 0;
    int s_sort = 0;
    std::string s_name;
    std::string s_img;
    int s_price = 0;
    int s_sale_price = 0;
    PriceType s_price_type = PriceType::None;
    Tag s_tag = Tag::None;
    ServerSeconds s_dt_start = 0;  // The tag shows between these two, and at neither.
    ServerSeconds s_dt_end = 0;
    int s_reward = 0;  // Gold, and the bonus on top of it.
    int s_reward_plus = 0;
    std::string s_content1;
    std::string s_content2;
    int s_item_id = 0;
    BRIMHOLD_FIELDS(s_idx, s_sort, s_name, s_img, s_price, s_sale_price, s_price_type, s_tag,
                    s_dt_start, s_dt_end, s_reward, s_reward_plus, s_content1, s_content2,
                    s_item_id)

    // Whether the sale had begun when the product was listed.
    bool b_sale = false;
};

// The products in the order of the shelf, with `b_sale` decided.
std::vector<ShopProduct> listProducts(std::vector<ShopProduct> products, ServerSeconds now);

Tag shownTag(const ShopProduct& product, ServerSeconds now);

// The price of one piece.
int effectivePrice(const ShopProduct& product, ServerSeconds now);
// Nothing for a product that is not paid for in gold or rubies.
std::optional<Price> priceOf(const ShopProduct& product, ServerSeconds now, int quantity = 1);

int stepQuantity(int quantity, int step, int maximum);

}  // namespace brimhold::shop
