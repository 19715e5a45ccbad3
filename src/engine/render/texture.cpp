/*
 * Chooses the detail to draw at, produces pixels on demand and hands out filtered variants. A
 * texture has either a source, called anew for each read, or pixels in memory. A variant wraps its
 * parent's source, so halving and edge repair run after the filter, in the variant's own read().
 */
#include "engine/render/texture.h"

#include "engine/render/pixel_filters.h"

namespace brimhold {
namespace {

// The magnifications from which the doubled, the full and the halved picture look best.
constexpr float kDoubleFrom = 1.15F;
constexpr float kFullFrom = 0.55F;
constexpr float kHalfFrom = 0.27F;

}  // namespace

Texture::Texture(Size size, Source source, bool hasDouble)
    : size_(size), source_(std::move(source)), hasDouble_(hasDouble) {}

Texture::Texture(Pixels pixels) : size_(pixels.width, pixels.height), pixels_(std::move(pixels)) {}

Detail Texture::detailFor(float magnification, bool wholePicture) const {
    if (hasDouble_ && magnification >= kDoubleFrom) {
        return Detail::Double;
    }
    // The frames of a sheet would run into one another when it is made smaller.
    if (magnification >= kFullFrom || !wholePicture || !source_) {
        // Pixels in memory exist in one size, so a texture without a source ends here too.
        return Detail::Full;
    }
    // A magnification of 0.4 gives Half, 0.2 gives Quarter.
    return magnification >= kHalfFrom ? Detail::Half : Detail::Quarter;
}

Pixels Texture::read(Detail detail) const {
    if (!source_) {
        return pixels_;
    }
    Pixels pixels = source_(detail == Detail::Double ? Detail::Double : Detail::Full);
    // Relies on the order of Detail. Quarter passes both steps: a width of 400 becomes 200, then
    // 100.
    if (detail >= Detail::Half) {
        pixels = halved(pixels);
    }
    if (detail == Detail::Quarter) {
        pixels = halved(pixels);
    }
    bleedEdges(pixels);
    return pixels;
}

TextureRef Texture::filtered(const Filter& filter) const {
    // The first request for a filter creates an empty entry, which is filled through this
    // reference below.
    TextureRef& variant = variants_[filter];
    if (variant) {
        return variant;
    }
    const Source plain = source_ ? source_ : [pixels = pixels_](Detail) { return pixels; };
    const auto source = [plain, filter](Detail detail) {
        Pixels pixels = plain(detail);
        if (filter.hue != 0) {
            rotateHue(pixels, filter.hue);
        }
        // The fraction is dropped before doubling: a blur of 2.5 is 2 at full detail and 4 at
        // double.
        if (filter.blur > 0) {
            blurHorizontally(pixels,
                             static_cast<int>(filter.blur) * (detail == Detail::Double ? 2 : 1));
        }
        if (filter.mask) {
            brightnessToAlpha(pixels);
        }
        return pixels;
    };
    variant = std::make_shared<Texture>(size_, source, hasDouble_);
    return variant;
}

Pixels& Texture::edit() {
    ++version_;
    return pixels_;
}

}  // namespace brimhold
