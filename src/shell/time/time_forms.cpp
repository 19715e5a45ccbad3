/*
 * Splits a count of seconds into parts and writes them with at least two digits each; timeFormH
 * takes its minutes and seconds from timeFormD.
 */
#include "shell/time/time_forms.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/seconds.h"

namespace brimhold {

std::string timeForm(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    return fmt::format("{:02}:{:02}", seconds / kMinute, seconds % kMinute);
}

std::string timeFormH(std::int64_t seconds) {
    const TimeParts parts = timeFormD(seconds);
    // Negative seconds also end here, with parts already raised to zero.
    if (seconds < kHour) {
        return fmt::format("{:02} : {:02}", parts.min, parts.sec);
    }
    // Hours are not split into days: 90000 gives "25 : 00 : 00".
    return fmt::format("{:02} : {:02} : {:02}", seconds / kHour, parts.min, parts.sec);
}

TimeParts timeFormD(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    // Each remainder drops the larger units first, so 90061 gives 1 day, 1 hour, 1 minute and 1
    // second.
    return {.day = static_cast<int>(seconds / kDay),
            .h = static_cast<int>(seconds % kDay / kHour),
            .min = static_cast<int>(seconds % kHour / kMinute),
            .sec = static_cast<int>(seconds % kMinute)};
}

}  // namespace brimhold
