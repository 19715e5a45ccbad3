// How benchmarks time a client that shares its process with the stand-in server.
#pragma once

#include <ctime>

namespace brimhold {

// Of this thread alone: the stand-in server and other programs do not count.
template <class Work>
double processorSeconds(const Work& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    work();
    return now() - start;
}

}  // namespace brimhold
