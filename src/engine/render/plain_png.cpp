/*
 * Reads a PNG without libpng: it checks the format bytes, joins the content of the IDAT chunks,
 * inflates it with libdeflate and closes the gaps between the rows. The size comes from the caller
 * and sets how much inflated data is expected. Any step that fails gives empty Pixels.
 */
#include "engine/render/plain_png.h"

#include <libdeflate.h>

#include <algorithm>
#include <array>

namespace brimhold {
namespace {

using Bytes = std::span<const std::uint8_t>;

constexpr std::size_t kFormatOffset = 24;
// The three values left out are zero, and are compared too.
constexpr std::array<std::uint8_t, 5> kPlainFormat{8, 6};  // 8 bits of RGBA, not interlaced
constexpr std::array<std::uint8_t, 4> kRows{'I', 'D', 'A', 'T'};

// A chunk is its length, its kind, its content and a checksum.
constexpr std::size_t kFirstChunk = 8;
constexpr std::size_t kHeadSize = 8;
constexpr std::size_t kChecksumSize = 4;

std::size_t bigEndian(Bytes number) {
    std::size_t value = 0;
    for (const std::uint8_t byte : number) {
        // The bytes 0, 0, 1, 2 give 258.
        value = value << 8 | byte;
    }
    return value;
}

PixelBytes joinedRows(Bytes png) {
    // The contents are parts of the file, so a buffer of the file's size holds them all.
    PixelBytes packed(png.size());
    std::size_t size = 0;
    for (Bytes rest = png.subspan(kFirstChunk); rest.size() > kHeadSize;) {
        const Bytes kind = rest.subspan(4, 4);
        // A damaged length may point past the end of the file, so it is cut to what is left.
        const std::size_t length = std::min(bigEndian(rest.first(4)), rest.size() - kHeadSize);
        if (std::ranges::equal(kind, kRows)) {
            std::ranges::copy(rest.subspan(kHeadSize, length), &packed[size]);
            size += length;
        }
        rest = rest.subspan(std::min(kHeadSize + length + kChecksumSize, rest.size()));
    }
    packed.shrink(size);
    return packed;
}

bool unpack(const PixelBytes& packed, PixelBytes& rows) {
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> reader(
        libdeflate_alloc_decompressor(), &libdeflate_free_decompressor);
    // Without a place for the actual size, libdeflate succeeds only if the output fills `rows`
    // exactly.
    return reader &&
           libdeflate_zlib_decompress(reader.get(), packed.data(), packed.size(), rows.data(),
                                      rows.size(), nullptr) == LIBDEFLATE_SUCCESS;
}

}  // namespace

Pixels readPlainPng(Bytes png, int width, int height) {
    if (png.size() < kFormatOffset + kPlainFormat.size() ||
        !std::ranges::equal(png.subspan(kFormatOffset, kPlainFormat.size()), kPlainFormat)) {
        return {};
    }
    // Each row begins with the number of its filter.
    const std::size_t rowSize = std::size_t{4} * width;
    PixelBytes rows((rowSize + 1) * height);
    if (!unpack(joinedRows(png), rows)) {
        return {};
    }
    for (int y = 0; y < height; ++y) {
        const std::uint8_t* row = &rows[(rowSize + 1) * y];
        if (*row != 0) {
            return {};
        }
        // At width 2, row 1 moves from byte 10 to byte 8. The target ends before the next row's
        // filter byte, so nothing unread is overwritten.
        std::copy_n(row + 1, rowSize, &rows[rowSize * y]);
    }
    rows.shrink(rowSize * height);
    return {width, height, std::move(rows)};
}

}  // namespace brimhold
