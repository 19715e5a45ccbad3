// A picture that can be drawn. Its size is known at once; its pixels are read when they are needed.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/geometry.h"
#include "engine/render/pixel_bytes.h"

namespace brimhold {

// Rows of red, green, blue and alpha bytes; the colours are not multiplied by alpha.
struct Pixels {
    Pixels() = default;
    // All transparent.
    Pixels(int width, int height) : Pixels(unset(width, height)) { std::ranges::fill(bytes, 0); }
    Pixels(int width, int height, PixelBytes bytes)
        : width(width), height(height), bytes(std::move(bytes)) {}
    // For whoever writes every pixel.
    static Pixels unset(int width, int height) {
        return {width, height, PixelBytes(static_cast<std::size_t>(width) * height * 4)};
    }

    std::uint8_t* at(int x, int y) { return &bytes[(static_cast<std::size_t>(y) * width + x) * 4]; }
    const std::uint8_t* at(int x, int y) const {
        return &bytes[(static_cast<std::size_t>(y) * width + x) * 4];
    }
    bool empty() const { return bytes.empty(); }

    int width = 0;
    int height = 0;
    PixelBytes bytes;
};

// How many pixels a texture is drawn from, in relation to its size.
enum class Detail : std::uint8_t { Double, Full, Half, Quarter };

struct Filter {
    float hue = 0;      // degrees
    float blur = 0;     // width of a horizontal blur
    bool mask = false;  // brightness becomes alpha

    auto operator<=>(const Filter&) const = default;
};

class Texture;
using TextureRef = std::shared_ptr<const Texture>;

class Texture : public std::enable_shared_from_this<Texture> {
public:
    using Source = std::function<Pixels(Detail)>;

    // `source` is asked for Detail::Double only when `hasDouble` is set.
    Texture(Size size, Source source, bool hasDouble);
    // A texture whose pixels are kept in memory and may change, such as a video's.
    explicit Texture(Pixels pixels);

    Size size() const { return size_; }
    // The best detail for drawing one unit of the picture on `magnification` pixels.
    Detail detailFor(float magnification, bool wholePicture) const;
    // Empty when the picture turns out to be damaged.
    Pixels read(Detail detail) const;
    TextureRef filtered(const Filter& filter) const;

    // For a texture in memory: its pixels, and the same for changing them.
    const Pixels& pixels() const { return pixels_; }
    Pixels& edit();
    // Grows with every edit.
    int version() const { return version_; }

private:
    Size size_;
    Source source_;
    bool hasDouble_ = false;
    Pixels pixels_;
    int version_ = 0;
    mutable std::map<Filter, TextureRef> variants_;
};

}  // namespace brimhold
