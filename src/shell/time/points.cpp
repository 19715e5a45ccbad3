/*
 * Works out regrown points from the stored count and the time alone; nothing is written back, so
 * each question can be asked anew at any moment.
 */
#include "shell/time/points.h"

#include <algorithm>

#include "core/numbers.h"

namespace brimhold {
namespace {

// Points since nextAt, not yet capped. With nextAt 100 and period 60, now 170 gives 1 + 70 / 60 =
// 2. A period of zero or less means no growth and must not reach the division.
std::int64_t gain(const Points& points, std::int64_t now) {
    if (points.nextAt >= now || points.period <= 0) {
        return 0;
    }
    return 1 + (now - points.nextAt) / points.period;
}

}  // namespace

int Points::current(std::int64_t now) const {
    if (stored >= maximum) {
        return stored;
    }
    // The cap is applied in 64 bits, before the cast, so a long absence cannot overflow the int.
    return static_cast<int>(std::min<std::int64_t>(stored + gain(*this, now), maximum));
}

std::int64_t Points::secondsToNext(std::int64_t now) const {
    return nextAt + gain(*this, now) * period - now;
}

// The first missing point comes at nextAt and the others one period apart. With 4 of 10 stored,
// nextAt 100, period 60 and now 170, that is 100 + 5 * 60 - 170 = 230.
std::int64_t Points::secondsToFull(std::int64_t now) const {
    if (!growing(now)) {
        return 0;
    }
    // Both factors come from the server, and their product need not fit a whole number.
    const double afterNext =
        (static_cast<double>(maximum) - stored - 1) * static_cast<double>(period);
    return std::max<std::int64_t>(nextAt + toInt64(afterNext) - now, 0);
}

}  // namespace brimhold
