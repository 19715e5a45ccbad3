#include "engine/render/pixel_bytes.h"

#include <sys/mman.h>

#include <chrono>
#include <cstdlib>
#include <map>
#include <mutex>
#include <new>
#include <thread>

namespace brimhold {
namespace {

constexpr std::size_t kLargePage = std::size_t{2} << 20;
// Enough for the pictures of nearly every frame.
constexpr std::size_t kReserve = std::size_t{32} << 20;
constexpr std::size_t kUsual = std::size_t{24} << 20;
// The reserve is given out in these. Smaller blocks are left to malloc.
constexpr std::size_t kPiece = std::size_t{16} << 10;

std::size_t roundedUp(std::size_t size, std::size_t unit) {
    return (size + unit - 1) / unit * unit;
}

// Large pages begin at multiples of their size, so the system is asked for one more, and what is
// left at both ends goes back at once.
std::uint8_t* freshPages(std::size_t size) {
    void* mapped = ::mmap(nullptr, size + kLargePage, PROT_READ | PROT_WRITE,
                          MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (mapped == MAP_FAILED) {
        return nullptr;
    }
    const auto address = reinterpret_cast<std::uintptr_t>(mapped);
    const std::size_t before = roundedUp(address, kLargePage) - address;
    auto* start = static_cast<std::uint8_t*>(mapped) + before;
    if (before > 0) {
        ::munmap(mapped, before);
    }
    ::munmap(start + size, kLargePage - before);
    ::madvise(start, size, MADV_HUGEPAGE);
    return start;
}

// Memory that stays with the program, for every thread.
class Reserve {
public:
    Reserve() {
        // By the time that a page needs much memory, it is there. The first frame needs little.
        std::thread([start = start_] {
            std::this_thread::sleep_for(std::chrono::seconds(1));
            ::madvise(start, kUsual, MADV_POPULATE_WRITE);
        }).detach();
    }

    // Null when there is no room.
    std::uint8_t* take(std::size_t size) {
        const std::scoped_lock lock(mutex_);
        const auto hole = std::ranges::find_if(
            holes_, [size](const auto& candidate) { return candidate.second >= size; });
        if (hole == holes_.end()) {
            return nullptr;
        }
        const auto [start, room] = *hole;
        holes_.erase(hole);
        if (room > size) {
            holes_.emplace(start + size, room - size);
        }
        return start;
    }

    // False for a block that is not from here.
    bool giveBack(std::uint8_t* block, std::size_t size) {
        if (start_ == nullptr || block < start_ || block >= start_ + kReserve) {
            return false;
        }
        const std::scoped_lock lock(mutex_);
        const auto hole = holes_.emplace(block, size).first;
        joinToNext(hole);
        if (hole != holes_.begin()) {
            joinToNext(std::prev(hole));
        }
        return true;
    }

private:
    using Holes = std::map<std::uint8_t*, std::size_t>;

    void joinToNext(Holes::iterator hole) {
        const auto next = std::next(hole);
        if (next != holes_.end() && hole->first + hole->second == next->first) {
            hole->second += next->second;
            holes_.erase(next);
        }
    }

    std::mutex mutex_;
    std::uint8_t* const start_ = freshPages(kReserve);
    Holes holes_{{start_, start_ != nullptr ? kReserve : 0}};
};

Reserve& reserve() {
    // Never destroyed, because a picture may be the last thing that a program lets go.
    static Reserve& instance = *new Reserve;
    return instance;
}

}  // namespace

PixelBytes::PixelBytes(std::size_t size) : size_(size), allocated_(size) {
    if (size == 0) {
        return;
    }
    if (size < kPiece) {
        data_ = static_cast<std::uint8_t*>(std::malloc(size));
    } else {
        allocated_ = roundedUp(size, kPiece);
        data_ = reserve().take(allocated_);
    }
    if (data_ == nullptr && size >= kPiece) {
        data_ = freshPages(roundedUp(size, kLargePage));
    }
    if (data_ == nullptr) {
        throw std::bad_alloc();
    }
}

PixelBytes::PixelBytes(const PixelBytes& other) : PixelBytes(other.size_) {
    std::ranges::copy(other, data_);
}

PixelBytes::~PixelBytes() {
    if (allocated_ < kPiece) {
        std::free(data_);
    } else if (!reserve().giveBack(data_, allocated_)) {
        ::munmap(data_, roundedUp(allocated_, kLargePage));
    }
}

}  // namespace brimhold
