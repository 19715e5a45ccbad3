#include "items/draw/offer.h"

namespace brimhold::items {

std::int64_t DrawOffer::priceOf(DrawSize size, ServerSeconds now) const {
    if (size == DrawSize::Single) {
        return isOnSale(now) ? sale : price;
    }
    return isOnSale(now) ? sale_ten : price_ten;
}

std::optional<Currency> DrawOffer::currency() const {
    constexpr int kRubies = 2;
    constexpr int kGold = 3;
    switch (price_type) {
        case kRubies:
            return Currency::Ruby;
        case kGold:
            return Currency::Gold;
        default:
            return {};
    }
}

}  // namespace brimhold::items
