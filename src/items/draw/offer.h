// An offer of random gear, and what it costs at a moment.
#pragma once

#include <optional>

#include "core/fields.h"
#include "data/player/price.h"

namespace brimhold::items {

// The numbers are how many items each gives.
enum class DrawSize { Single = 1, Ten = 10 };

struct DrawOffer {
    int g_idx = 0;
    int type = 0;
    int sub_type = 0;  // Picks the card's picture and words.
    int price_type = 0;
    std::int64_t price = 0;
    std::int64_t price_ten = 0;
    std::int64_t sale = 0;
    std::int64_t sale_ten = 0;
    ServerSeconds sale_start = 0;
    ServerSeconds sale_end = 0;
    BRIMHOLD_FIELDS(g_idx, type, sub_type, price_type, price, price_ten, sale, sale_ten, sale_start,
                    sale_end)

    // The server's list holds other kinds of offers as well.
    bool isForGear() const { return type == 1; }
    bool isOnSale(ServerSeconds now) const { return sale_start < now && now < sale_end; }
    std::int64_t priceOf(DrawSize size, ServerSeconds now) const;
    // Nothing for a `price_type` that cannot be paid.
    std::optional<Currency> currency() const;
};

}  // namespace brimhold::items
