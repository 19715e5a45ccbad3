/*
 * Converts an SDL surface of whatever pixel format into RGBA pixels with rows packed end to end.
 */
#include "engine/sdl/owned.h"

namespace brimhold {

Pixels toPixels(SDL_Surface& surface) {
    Pixels pixels(surface.w, surface.h);
    // The two pitches differ: SDL may pad the surface's rows, while ours take exactly 4 bytes a
    // pixel. A failed conversion gives empty pixels.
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
