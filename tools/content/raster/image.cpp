/*
 * Turns SVG text into pixels and pixels into files. An image owns a cairo surface with
 * premultiplied colours; each SVG is rendered on a surface of its own and then painted onto the
 * image, over what is already there. Both writers fetch their bytes through one conversion, which
 * undoes the premultiplication for PNG and drops the alpha for JPEG. Failures are thrown as
 * runtime errors, apart from those inside libjpeg.
 */
#include "tools/content/raster/image.h"

#include <fmt/core.h>
#include <jpeglib.h>
#include <librsvg/rsvg.h>
#include <png.h>

#include <cstdio>
#include <memory>
#include <stdexcept>
#include <vector>

namespace brimhold::content {
namespace {

constexpr int kJpegQuality = 90;
// The game decodes the rows between the marks side by side.
constexpr int kBlockRowsBetweenMarks = 2;

struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
};

void throwOn(GError* error, std::string_view doing) {
    if (error != nullptr) {
        // Copies the message before the error that owns it is freed.
        const std::string reason = fmt::format("{}: {}", doing, error->message);
        g_error_free(error);
        throw std::runtime_error(reason);
    }
}

// RGBA with straight alpha, or RGB over black.
std::vector<std::uint8_t> bytesOf(const Image& image, bool withAlpha) {
    // Widened before multiplying, so a large image does not overflow an int. The pixels can be
    // read as one run, because cairo's rows of four-byte pixels have no padding.
    const std::size_t count = static_cast<std::size_t>(image.width()) * image.height();
    std::vector<std::uint8_t> bytes(count * (withAlpha ? 4 : 3));
    const std::uint32_t* pixels = image.pixels();
    std::uint8_t* next = bytes.data();
    for (std::size_t i = 0; i < count; ++i) {
        const std::uint32_t alpha = pixels[i] >> 24;
        // Zero cannot be divided by, and full alpha needs no change. Without alpha the
        // premultiplied value already is the colour over black.
        const bool divide = withAlpha && alpha != 0 && alpha != 255;
        for (const int shift : {16, 8, 0}) {
            // Adding half the alpha rounds to the nearest value: a channel of 64 at alpha 128
            // gives (16320 + 64) / 128 = 128.
            const std::uint32_t channel = pixels[i] >> shift & 0xff;
            *next++ = divide ? std::min(255U, (channel * 255 + alpha / 2) / alpha) : channel;
        }
        if (withAlpha) {
            *next++ = alpha;
        }
    }
    return bytes;
}

}  // namespace

// Copies of an image share one surface, which is destroyed with the last of them. Cairo reports
// failure through the status and not with a null pointer.
Image::Image(int width, int height)
    : surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height),
               cairo_surface_destroy) {
    if (cairo_surface_status(surface()) != CAIRO_STATUS_SUCCESS) {
        throw std::runtime_error(fmt::format("cannot make an image of {}x{}", width, height));
    }
}

int Image::width() const {
    return cairo_image_surface_get_width(surface());
}

int Image::height() const {
    return cairo_image_surface_get_height(surface());
}

const std::uint32_t* Image::pixels() const {
    // Cairo may hold back drawing, so it has to be flushed before the memory is read directly.
    cairo_surface_flush(surface());
    return reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface()));
}

void Image::drawSvg(const std::string& svg, double x, double y, double width, double height) {
    GError* error = nullptr;
    RsvgHandle* document =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    throwOn(error, "the SVG is not well formed");

    // A surface of its own clips the frame and keeps the layers of groups and filters small.
    const Image frame(static_cast<int>(width), static_cast<int>(height));
    cairo_t* cairo = cairo_create(frame.surface());
    const RsvgRectangle viewport{0, 0, width, height};
    rsvg_handle_render_document(document, cairo, &viewport, &error);
    cairo_destroy(cairo);
    // Released before the error is checked, so that a throw does not leak the document.
    g_object_unref(document);
    throwOn(error, "the SVG cannot be drawn");

    cairo = cairo_create(surface());
    cairo_set_source_surface(cairo, frame.surface(), x, y);
    cairo_paint(cairo);
    cairo_destroy(cairo);
}

void Image::writePng(const Path& file) const {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = width();
    png.height = height();
    png.format = PNG_FORMAT_RGBA;
    png.flags = PNG_IMAGE_FLAG_FAST;
    // A row stride of 0 tells libpng that the rows are tightly packed, as bytesOf delivers them.
    if (!png_image_write_to_file(&png, file.c_str(), 0, bytesOf(*this, true).data(), 0, nullptr)) {
        throw std::runtime_error(fmt::format("cannot write {}: {}", file.string(), png.message));
    }
}

void Image::writeJpeg(const Path& file) const {
    const std::unique_ptr<std::FILE, CloseFile> out(std::fopen(file.c_str(), "wb"));
    if (!out) {
        throw std::runtime_error(fmt::format("cannot write {}", file.string()));
    }
    // On an error it prints the reason and ends the program.
    jpeg_error_mgr errors{};
    jpeg_compress_struct jpeg{};
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, out.get());
    jpeg.image_width = width();
    jpeg.image_height = height();
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    // Reads the colour space set above and resets the rest, so quality, sampling and marks have to
    // come after it.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, kJpegQuality, TRUE);
    // Colours that spanned two rows of blocks would tie the rows together.
    jpeg.comp_info[0].v_samp_factor = 1;
    // With a vertical factor of 1 a row of blocks is 8 pixels high, so a mark follows after each
    // 16 rows of pixels.
    jpeg.restart_in_rows = kBlockRowsBetweenMarks;
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<std::uint8_t> bytes = bytesOf(*this, false);
    // The library advances next_scanline itself; the loop only moves the pointer on by three bytes
    // a pixel.
    for (std::uint8_t* row = bytes.data(); jpeg.next_scanline < jpeg.image_height;) {
        jpeg_write_scanlines(&jpeg, &row, 1);
        row += std::ptrdiff_t{3} * width();
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
}

}  // namespace brimhold::content
