#include "engine/sdl/owned.h"

namespace brimhold {

Pixels toPixels(SDL_Surface& surface) {
    // Only these need a surface in between, whose fresh memory costs as much as the decoding.
    if (surface.format->palette != nullptr || SDL_HasColorKey(&surface) == SDL_TRUE) {
        const Owned<SDL_Surface> plain(
            SDL_ConvertSurfaceFormat(&surface, SDL_PIXELFORMAT_RGBA32, 0));
        if (!plain) {
            return {};
        }
        SDL_SetColorKey(plain.get(), SDL_FALSE, 0);
        return toPixels(*plain);
    }
    Pixels pixels(surface.w, surface.h);
    const int failed = SDL_ConvertPixels(surface.w, surface.h, surface.format->format,
                                         surface.pixels, surface.pitch, SDL_PIXELFORMAT_RGBA32,
                                         pixels.bytes.data(), surface.w * 4);
    if (failed != 0) {
        return {};
    }
    return pixels;
}

Owned<SDL_Surface> surfaceOver(const Pixels& pixels) {
    return Owned<SDL_Surface>(SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<std::uint8_t*>(pixels.bytes.data()), pixels.width, pixels.height, 32,
        pixels.width * 4, SDL_PIXELFORMAT_RGBA32));
}

}  // namespace brimhold
