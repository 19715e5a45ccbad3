#include "engine/render/shared_work.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace brimhold {

// Threads that wait for work. Starting them anew in each frame would take longer than most of it.
class Helpers {
public:
    Helpers() {
        for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 1U, kMost); ++i) {
            std::thread([this] { help(); }).detach();
        }
    }

    void add(SharedWork& work) {
        const std::scoped_lock lock(mutex_);
        open_.push_back(&work);
        added_.notify_all();
    }

    void finish(SharedWork& work) {
        std::unique_lock lock(mutex_);
        std::erase(open_, &work);
        left_.wait(lock, [&work] { return work.helpers_ == 0; });
    }

private:
    // More would need the memory of more pictures at a time.
    static constexpr unsigned kMost = 6;

    void help() {
        std::unique_lock lock(mutex_);
        while (true) {
            added_.wait(lock, [this] { return !open_.empty(); });
            // The newest first: it is a piece of what another thread is at.
            SharedWork& work = *open_.back();
            ++work.helpers_;
            lock.unlock();
            work.takePart();
            lock.lock();
            std::erase(open_, &work);
            --work.helpers_;
            left_.notify_all();
        }
    }

    std::mutex mutex_;
    std::condition_variable added_;
    std::condition_variable left_;
    // What may have parts that nobody has taken.
    std::vector<SharedWork*> open_;
};

namespace {

Helpers& helpers() {
    // Never destroyed, because its threads wait until the program ends.
    static Helpers& instance = *new Helpers;
    return instance;
}

}  // namespace

SharedWork::SharedWork(std::size_t count, std::function<void(std::size_t)> part)
    : part_(std::move(part)), count_(count) {
    helpers().add(*this);
}

SharedWork::~SharedWork() {
    takePart();
    helpers().finish(*this);
}

void SharedWork::takePart() {
    for (std::size_t i = next_++; i < count_; i = next_++) {
        part_(i);
    }
}

}  // namespace brimhold
