// The purchase that the tests of faults interrupt: one Lucky Stone from the shop.
#pragma once

#include <ostream>

#include "tools/drive/driver.h"

namespace brimhold {

inline constexpr auto kPurchasePath = "/game/item/buyItemShop_new";

// Lines of a script. The last tap of kOrderStone sends the request.
inline constexpr auto kOpenShop = "open market\ntap tab_5\n";
inline constexpr auto kOrderStone = "tap buy\ntap button_buy\n";
inline constexpr auto kTakeStone = "wait text \"Purchased\"\ntap button_ok\n";

// What that purchase changes.
struct Purse {
    static Purse heldBy(const drive::Driver& client);
    static Purse keptBy(standin::Server& server);

    Purse afterBuying(int more) const;
    bool operator==(const Purse&) const = default;

    std::int64_t rubies = 0;
    int stones = 0;
};

std::ostream& operator<<(std::ostream& out, const Purse& purse);

}  // namespace brimhold
