/*
 * Reads a system clock as seconds in a double: 5 seconds and 250,000,000 nanoseconds give 5.25.
 */
#include "core/machine_clock.h"

#include <ctime>

namespace brimhold {
namespace {

double read(clockid_t clock) {
    std::timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

}  // namespace

double uptime() {
    return read(CLOCK_BOOTTIME);
}

double settableDate() {
    return read(CLOCK_REALTIME);
}

}  // namespace brimhold
