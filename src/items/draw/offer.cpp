/*
 * Picks the price in force at a given moment and maps the raw price type to a currency; both sale
 * bounds are exclusive, so at exactly `sale_end` the regular price is back.
 */
#include "items/draw/offer.h"

namespace brimhold::items {

std::int64_t DrawOffer::priceOf(DrawSize size, ServerSeconds now) const {
    if (isOnSale(now)) {
        return size == DrawSize::Single ? sale : sale_ten;
    }
    return size == DrawSize::Single ? price : price_ten;
}

std::optional<Currency> DrawOffer::currency() const {
    constexpr int kRubies = 2;
    constexpr int kGold = 3;
    if (price_type == kRubies) {
        return Currency::Ruby;
    }
    return price_type == kGold ? std::optional(Currency::Gold) : std::nullopt;
}

}  // namespace brimhold::items
