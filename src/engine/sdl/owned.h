// Owners of SDL's objects, and the way between its surfaces and plain pixels.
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

Pixels toPixels(SDL_Surface& surface);

// Shares the memory of `pixels`; it is only for reading.
Owned<SDL_Surface> surfaceOver(const Pixels& pixels);

}  // namespace brimhold
