/*
 * Reads the size of a PNG or JPEG from its header alone, loads whole pictures through SDL_image,
 * and writes PNGs. The size comes from the first bytes that matter, without decoding, so it is
 * cheap to ask before the pixels are needed. Failure shows as an empty optional, empty pixels or
 * false, not as an exception from the decoder.
 */
#include "engine/render/picture_file.h"

#include <SDL_image.h>

#include <array>
#include <fstream>

#include "engine/sdl/owned.h"
#include "engine/sdl/quiet_libraries.h"

namespace brimhold {
namespace {

constexpr std::uint32_t kLongestSide = 8192;
constexpr std::uint32_t kPngMark = 0x89504E47;
constexpr std::streamoff kPngSizeOffset = 16;
constexpr std::uint32_t kJpegMark = 0xFFD8;
// Baseline, extended and progressive frame headers.
constexpr std::uint32_t kFirstJpegFrame = 0xFFC0;
constexpr std::uint32_t kLastJpegFrame = 0xFFC2;

std::uint32_t bigEndian(std::istream& in, int bytes) {
    std::uint32_t value = 0;
    for (int i = 0; i < bytes; ++i) {
        // At the end of the file get() yields -1, which goes in as 0xFF. The value alone does not
        // show that, so callers check the stream or the mark.
        value = value << 8 | static_cast<std::uint8_t>(in.get());
    }
    return value;
}

std::optional<Size> checkedSize(const std::istream& in, std::uint32_t width, std::uint32_t height) {
    // The stream comes first, because after a short read the numbers mean nothing. A side of 8192
    // passes, 8193 does not.
    if (!in || std::min(width, height) == 0 || std::max(width, height) > kLongestSide) {
        return std::nullopt;
    }
    return Size{width, height};
}

std::optional<Size> jpegSize(std::istream& in) {
    while (in) {
        const std::uint32_t marker = bigEndian(in, 2);
        const std::uint32_t length = bigEndian(in, 2);
        // A frame header holds one byte of sample precision, then the height before the width.
        if (marker >= kFirstJpegFrame && marker <= kLastJpegFrame) {
            in.ignore();
            const std::uint32_t height = bigEndian(in, 2);
            const std::uint32_t width = bigEndian(in, 2);
            return checkedSize(in, width, height);
        }
        if (marker >> 8 != 0xFF || length < 2) {
            break;
        }
        // The length counts its own two bytes, which are already read: for a length of 16, 14 more
        // are skipped.
        in.seekg(length - 2, std::ios::cur);
    }
    return std::nullopt;
}

}  // namespace

std::optional<Size> pictureSize(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    const std::uint32_t mark = bigEndian(in, 4);
    if (mark == kPngMark) {
        in.seekg(kPngSizeOffset);
        const std::uint32_t width = bigEndian(in, 4);
        const std::uint32_t height = bigEndian(in, 4);
        return checkedSize(in, width, height);
    }
    if (mark >> 16 == kJpegMark) {
        // Back to just behind the two-byte start mark, where the first segment begins.
        in.seekg(2);
        return jpegSize(in);
    }
    return std::nullopt;
}

Pixels readPicture(const std::filesystem::path& file) {
    const QuietLibraries quiet;
    const Owned<SDL_Surface> loaded(IMG_Load(file.c_str()));
    return loaded ? toPixels(*loaded) : Pixels{};
}

bool writePng(const Pixels& pixels, const std::filesystem::path& file) {
    const Owned<SDL_Surface> surface = surfaceOver(pixels);
    // The picture is written beside its final place and then renamed, so a failed write leaves an
    // earlier file of that name as it was.
    const std::filesystem::path unfinished = file.string() + ".part";
    std::error_code error;
    if (file.has_parent_path()) {
        std::filesystem::create_directories(file.parent_path(), error);
    }
    if (!surface || IMG_SavePNG(surface.get(), unfinished.c_str()) != 0) {
        return false;
    }
    std::filesystem::rename(unfinished, file, error);
    return !error;
}

}  // namespace brimhold
