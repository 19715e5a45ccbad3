/*
 * Reads and writes pictures, telling PNG from JPEG by the first bytes and not by the file's name.
 * Both public readers start with sizeOf(), which takes the size from the header and refuses one
 * out of range. readPicture() then loads the whole file and passes it on with that size. For
 * either format a special reader is tried first, and the general library takes over when that
 * returns an empty picture.
 */
#include "engine/render/picture_file.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <array>
#include <fstream>

#include "engine/render/jpeg_strips.h"
#include "engine/render/plain_png.h"

namespace brimhold {
namespace {

constexpr std::uint32_t kLongestSide = 4096;
constexpr std::uint32_t kPngMark = 0x89504E47;
// Before the width come the signature of 8 bytes and the first chunk's length and type, 4 bytes
// each.
constexpr std::streamoff kPngSizeOffset = 16;
constexpr std::uint32_t kJpegMark = 0xFFD8;
constexpr std::array<std::uint8_t, 2> kJpegEnd{0xFF, 0xD9};
// Baseline, extended and progressive frame headers.
constexpr std::uint32_t kFirstJpegFrame = 0xFFC0;
constexpr std::uint32_t kLastJpegFrame = 0xFFC2;

std::uint32_t bigEndian(std::istream& in, int bytes) {
    std::uint32_t value = 0;
    for (int i = 0; i < bytes; ++i) {
        // Past the end, get() gives bytes of 0xFF instead of stopping, so callers have to look at
        // the stream's state before they use a number.
        value = value << 8 | static_cast<std::uint8_t>(in.get());
    }
    return value;
}

std::optional<Size> checkedSize(const std::istream& in, std::uint32_t width, std::uint32_t height) {
    // The limit also bounds the memory that a header can ask for: 4096 by 4096 pixels take 64 MB.
    if (!in || std::min(width, height) == 0 || std::max(width, height) > kLongestSide) {
        return std::nullopt;
    }
    return Size{width, height};
}

std::optional<Size> jpegSize(std::istream& in) {
    while (in) {
        const std::uint32_t marker = bigEndian(in, 2);
        const std::uint32_t length = bigEndian(in, 2);
        if (marker >= kFirstJpegFrame && marker <= kLastJpegFrame) {
            // Skips the byte for the sample depth. The height comes before the width.
            in.ignore();
            const std::uint32_t height = bigEndian(in, 2);
            const std::uint32_t width = bigEndian(in, 2);
            return checkedSize(in, width, height);
        }
        // A length counts its own two bytes. Less than 2 would wrap around in the subtraction
        // below.
        if (marker >> 8 != 0xFF || length < 2) {
            break;
        }
        // The two bytes of the length have been read already.
        in.seekg(length - 2, std::ios::cur);
    }
    return std::nullopt;
}

std::optional<Size> sizeOf(std::istream& in) {
    const std::uint32_t mark = bigEndian(in, 4);
    if (mark == kPngMark) {
        in.seekg(kPngSizeOffset);
        const std::uint32_t width = bigEndian(in, 4);
        const std::uint32_t height = bigEndian(in, 4);
        return checkedSize(in, width, height);
    }
    if (mark >> 16 == kJpegMark) {
        // Goes back two bytes, since the four read above include the first header's mark.
        in.seekg(2);
        return jpegSize(in);
    }
    return std::nullopt;
}

PixelBytes contentOf(std::istream& in) {
    // tellg() gives -1 on failure, which becomes an empty block.
    const std::streamoff size = in.seekg(0, std::ios::end).tellg();
    PixelBytes bytes(static_cast<std::size_t>(std::max<std::streamoff>(size, 0)));
    in.seekg(0);
    in.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Keeps just what was really read, so that no unset bytes reach a decoder.
    bytes.shrink(static_cast<std::size_t>(in.gcount()));
    return bytes;
}

Pixels readPng(const PixelBytes& png, int width, int height) {
    if (Pixels pixels = readPlainPng({png.begin(), png.end()}, width, height); !pixels.empty()) {
        return pixels;
    }
    png_image reader{};
    reader.version = PNG_IMAGE_VERSION;
    if (png_image_begin_read_from_memory(&reader, png.data(), png.size()) == 0) {
        return {};
    }
    reader.format = PNG_FORMAT_RGBA;
    // The memory is not cleared, so a picture that was filled only in part must not be returned.
    Pixels pixels = Pixels::unset(width, height);
    const int done = png_image_finish_read(&reader, nullptr, pixels.bytes.data(), 0, nullptr);
    return done != 0 ? std::move(pixels) : Pixels{};
}

Pixels readJpeg(const PixelBytes& jpeg, int width, int height) {
    // Of a file that was cut short, the rest would come out grey.
    if (std::find_end(jpeg.begin(), jpeg.end(), kJpegEnd.begin(), kJpegEnd.end()) == jpeg.end()) {
        return {};
    }
    if (Pixels pixels = readJpegStrips({jpeg.begin(), jpeg.end()}, width, height);
        !pixels.empty()) {
        return pixels;
    }
    // Files whose strips failed on a mere warning come here as well, and are accepted.
    Pixels pixels = Pixels::unset(width, height);
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), &tjDestroy);
    const int result = tjDecompress2(reader.get(), jpeg.data(), jpeg.size(), pixels.bytes.data(),
                                     width, 0, height, TJPF_RGBA, 0);
    // The other flaws that it finds are those that every viewer forgives.
    const bool damaged = result != 0 && tjGetErrorCode(reader.get()) == TJERR_FATAL;
    return damaged ? Pixels{} : std::move(pixels);
}

}  // namespace

std::optional<Size> pictureSize(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    // A file that cannot be opened reads as 0xFFFFFFFF, which matches neither format, so the
    // result is nothing.
    return sizeOf(in);
}

Pixels readPicture(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    const std::optional<Size> size = sizeOf(in);
    if (!size) {
        return {};
    }
    const PixelBytes bytes = contentOf(in);
    // One byte is enough, because sizeOf() has let only the two formats through.
    const bool isPng = !bytes.empty() && bytes[0] == kPngMark >> 24;
    return (isPng ? readPng : readJpeg)(bytes, static_cast<int>(size->width),
                                        static_cast<int>(size->height));
}

bool writePng(const Pixels& pixels, const std::filesystem::path& file) {
    // The picture is written beside its target and renamed when complete. A failed write leaves an
    // earlier file as it was, and the rename stays within one directory.
    const std::filesystem::path unfinished = file.string() + ".part";
    std::error_code error;
    if (file.has_parent_path()) {
        std::filesystem::create_directories(file.parent_path(), error);
    }
    png_image writer{};
    writer.version = PNG_IMAGE_VERSION;
    writer.width = pixels.width;
    writer.height = pixels.height;
    writer.format = PNG_FORMAT_RGBA;
    // Trades a larger file for faster writing.
    writer.flags = PNG_IMAGE_FLAG_FAST;
    const int done =
        png_image_write_to_file(&writer, unfinished.c_str(), 0, pixels.bytes.data(), 0, nullptr);
    if (done != 0) {
        std::filesystem::rename(unfinished, file, error);
    }
    return done != 0 && !error;
}

}  // namespace brimhold
