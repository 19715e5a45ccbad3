// The memory of a picture.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace brimhold {

// A number of bytes that nothing has cleared. Fresh memory comes from the system in pieces of 4 kB,
// which can take longer than decoding a large picture into them. So large blocks come in pieces of
// 2 MB, and some are kept for the next picture.
class PixelBytes {
public:
    PixelBytes() = default;
    // Throws std::bad_alloc.
    explicit PixelBytes(std::size_t size);
    PixelBytes(const PixelBytes& other);
    PixelBytes(PixelBytes&& other) noexcept { swap(other); }
    PixelBytes& operator=(PixelBytes other) noexcept {
        swap(other);
        return *this;
    }
    ~PixelBytes();

    std::uint8_t* data() { return data_; }
    const std::uint8_t* data() const { return data_; }
    std::size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    // Drops the last bytes.
    void shrink(std::size_t size) { size_ = std::min(size, size_); }

    std::uint8_t& operator[](std::size_t i) { return data_[i]; }
    const std::uint8_t& operator[](std::size_t i) const { return data_[i]; }
    std::uint8_t* begin() { return data_; }
    std::uint8_t* end() { return data_ + size_; }
    const std::uint8_t* begin() const { return data_; }
    const std::uint8_t* end() const { return data_ + size_; }

private:
    void swap(PixelBytes& other) noexcept {
        std::swap(data_, other.data_);
        std::swap(size_, other.size_);
        std::swap(allocated_, other.allocated_);
    }

    std::uint8_t* data_ = nullptr;
    std::size_t size_ = 0;
    std::size_t allocated_ = 0;
};

}  // namespace brimhold
