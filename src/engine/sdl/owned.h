// Owners of SDL's objects.
#pragma once

#include <SDL.h>

#include <memory>

#include "engine/render/texture.h"

namespace brimhold {

struct SdlDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
    void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};

template <class T>
using Owned = std::unique_ptr<T, SdlDeleter>;

// Shares the memory of `pixels`; it is only for reading.
inline Owned<SDL_Surface> surfaceOver(const Pixels& pixels) {
    return Owned<SDL_Surface>(SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<std::uint8_t*>(pixels.bytes.data()), pixels.width, pixels.height, 32,
        pixels.width * 4, SDL_PIXELFORMAT_RGBA32));
}

}  // namespace brimhold
