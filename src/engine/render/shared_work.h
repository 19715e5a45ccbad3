// Work that several processors share, such as the pictures of a frame or the strips of a picture.
#pragma once

#include <atomic>
#include <cstddef>
#include <functional>

namespace brimhold {

class SharedWork {
public:
    // Calls `part` with each number below `count`, on other threads, and returns at once.
    SharedWork(std::size_t count, std::function<void(std::size_t)> part);
    // Takes part in what is left, and waits for the others.
    ~SharedWork();

    SharedWork(const SharedWork&) = delete;
    SharedWork& operator=(const SharedWork&) = delete;

private:
    friend class Helpers;

    void takePart();

    std::function<void(std::size_t)> part_;
    std::size_t count_;
    std::atomic<std::size_t> next_ = 0;
    int helpers_ = 0;
};

}  // namespace brimhold
