#include "engine/time/clock.h"

#include <algorithm>
#include <exception>

#include "core/machine_clock.h"

namespace brimhold {
namespace {

// Returns the first exception. Work that throws in every frame must not starve what comes after it.
std::exception_ptr runAll(const std::vector<Clock::Work*>& due, Millis time) {
    std::exception_ptr failure;
    for (Clock::Work* work : due) {
        try {
            if (work->active()) {
                work->run(time);
            }
        } catch (...) {
            failure = failure ? failure : std::current_exception();
        }
    }
    return failure;
}

}  // namespace

void Clock::step() {
    ++frame_;
    const Millis time = now();
    // Plain pointers serve: work is dropped nowhere but at the end of this function.
    std::vector<Work*> due;
    due.reserve(work_.size());
    for (const auto& work : work_) {
        if (work->due <= time + kTimeSlack) {
            due.push_back(work.get());
        }
    }
    std::ranges::stable_sort(due, [](const Work* a, const Work* b) {
        if (a->phase != b->phase) {
            return a->phase < b->phase;
        }
        return a->phase == Phase::Timers && a->due < b->due;
    });
    const std::exception_ptr failure = runAll(due, time);

    // Freeing a callback may run any destructor, so the list is put in order first.
    std::vector<std::shared_ptr<Work>> ended;
    for (auto& work : work_) {
        if (!work->active()) {
            ended.push_back(std::move(work));
        }
    }
    std::erase(work_, nullptr);
    if (failure) {
        std::rethrow_exception(failure);
    }
}

double Clock::uptime() const {
    return followsMachine_ ? brimhold::uptime() : now() / 1000 + unseen_;
}

double Clock::settableDate() const {
    return followsMachine_ ? brimhold::settableDate() : dateAtStart_ + uptime();
}

std::size_t Clock::pending() const {
    return std::ranges::count_if(work_, [](const auto& work) { return work->active(); });
}

}  // namespace brimhold
