#include "engine/sdl/owned.h"

namespace brimhold {

Pixels toPixels(SDL_Surface& surface) {
    const Owned<SDL_Surface> converted(
        SDL_ConvertSurfaceFormat(&surface, SDL_PIXELFORMAT_RGBA32, 0));
    if (!converted) {
        return {};
    }
    Pixels pixels(converted->w, converted->h);
    const auto* row = static_cast<const std::uint8_t*>(converted->pixels);
    for (int y = 0; y < pixels.height; ++y, row += converted->pitch) {
        std::copy_n(row, pixels.width * 4, pixels.at(0, y));
    }
    return pixels;
}

Owned<SDL_Surface> surfaceOver(const Pixels& pixels) {
    return Owned<SDL_Surface>(SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<std::uint8_t*>(pixels.bytes.data()), pixels.width, pixels.height, 32,
        pixels.width * 4, SDL_PIXELFORMAT_RGBA32));
}

}  // namespace brimhold
