// The ways in which countdowns are written. A negative count of seconds reads as zero.
#pragma once

#include <cstdint>
#include <string>

namespace brimhold {

// "03:20". The minutes do not wrap: 3725 gives "62:05".
std::string timeForm(std::int64_t seconds);

// "59 : 59", and from one hour on "01 : 00 : 00".
std::string timeFormH(std::int64_t seconds);

struct TimeParts {
    int day = 0;
    int h = 0;
    int min = 0;
    int sec = 0;

    bool operator==(const TimeParts&) const = default;
};

TimeParts timeFormD(std::int64_t seconds);

}  // namespace brimhold
