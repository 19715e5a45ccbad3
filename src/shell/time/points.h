// How action points and battle points grow back between two replies of the server.
#pragma once

#include <cstdint>

namespace brimhold {

// One kind of points as the server last wrote them. Times are seconds on the server's clock.
struct Points {
    int stored = 0;
    int maximum = 0;
    std::int64_t nextAt = 0;  // When the first further point arrives.
    std::int64_t period = 0;  // From one point to the next.

    // Growth stops at the maximum; points above it, from rewards, stay as they are.
    int current(std::int64_t now) const;
    bool growing(std::int64_t now) const { return current(now) < maximum; }
    std::int64_t secondsToNext(std::int64_t now) const;
    std::int64_t secondsToFull(std::int64_t now) const;
};

}  // namespace brimhold
