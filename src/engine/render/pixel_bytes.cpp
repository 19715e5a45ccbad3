#include "engine/render/pixel_bytes.h"

#include <sys/mman.h>

#include <cstdlib>
#include <map>
#include <mutex>
#include <new>

namespace brimhold {
namespace {

constexpr std::size_t kLargePage = std::size_t{2} << 20;
// Smaller blocks are left to malloc.
constexpr std::size_t kSmallestLarge = kLargePage / 8;
constexpr std::size_t kMostSpare = std::size_t{32} << 20;

std::size_t roundedUp(std::size_t size) {
    return (size + kLargePage - 1) / kLargePage * kLargePage;
}

// Large pages begin at multiples of their size, so the system is asked for one more, and what is
// left at both ends goes back at once.
void* freshPages(std::size_t size) {
    void* mapped = ::mmap(nullptr, size + kLargePage, PROT_READ | PROT_WRITE,
                          MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (mapped == MAP_FAILED) {
        return nullptr;
    }
    const auto address = reinterpret_cast<std::uintptr_t>(mapped);
    const std::size_t before = roundedUp(address) - address;
    auto* start = static_cast<std::uint8_t*>(mapped) + before;
    if (before > 0) {
        ::munmap(mapped, before);
    }
    ::munmap(start + size, kLargePage - before);
    ::madvise(start, size, MADV_HUGEPAGE);
    return start;
}

// Large blocks, for every thread. Their sizes are whole numbers of large pages.
class Blocks {
public:
    // Makes `size` that of the block, which may be larger. Null when there is no memory.
    void* take(std::size_t& size) {
        const std::scoped_lock lock(mutex_);
        const auto found = spare_.lower_bound(size);
        if (found == spare_.end()) {
            return freshPages(size);
        }
        size = found->first;
        spareSize_ -= size;
        return spare_.extract(found).mapped();
    }

    void giveBack(void* block, std::size_t size) {
        const std::scoped_lock lock(mutex_);
        if (spareSize_ + size > kMostSpare) {
            ::munmap(block, size);
            return;
        }
        spareSize_ += size;
        spare_.emplace(size, block);
    }

private:
    std::mutex mutex_;
    std::multimap<std::size_t, void*> spare_;
    std::size_t spareSize_ = 0;
};

Blocks& blocks() {
    // Never destroyed, because a picture may be the last thing that a program lets go.
    static Blocks& instance = *new Blocks;
    return instance;
}

}  // namespace

PixelBytes::PixelBytes(std::size_t size) : size_(size), allocated_(size) {
    if (size == 0) {
        return;
    }
    if (size >= kSmallestLarge) {
        allocated_ = roundedUp(size);
        data_ = static_cast<std::uint8_t*>(blocks().take(allocated_));
    } else {
        data_ = static_cast<std::uint8_t*>(std::malloc(size));
    }
    if (data_ == nullptr) {
        throw std::bad_alloc();
    }
}

PixelBytes::PixelBytes(const PixelBytes& other) : PixelBytes(other.size_) {
    std::ranges::copy(other, data_);
}

PixelBytes::~PixelBytes() {
    if (allocated_ >= kSmallestLarge) {
        blocks().giveBack(data_, allocated_);
    } else {
        std::free(data_);
    }
}

}  // namespace brimhold
