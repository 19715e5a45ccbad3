// Many small moving sprites: through the display tree, and by one hand-made SDL call as the floor.

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <vector>

#include "core/random.h"
#include "engine/display/image.h"
#include "engine/engine.h"
#include "engine/sdl/owned.h"
#include "engine/sdl/window.h"

namespace brimhold {
namespace {

constexpr int kSpriteCount = 5000;
constexpr int kSide = 8;

// Every byte is 255, alpha as well as colour, so the square is white and fully opaque.
Pixels whiteSquare() {
    Pixels pixels(kSide, kSide);
    std::ranges::fill(pixels.bytes, 255);
    return pixels;
}

// The fixed seed gives both benchmarks the same 5,000 places, so that they draw the same picture
// and their times can be compared.
std::vector<Point> startingPlaces() {
    Random random(1);
    std::vector<Point> places(kSpriteCount);
    for (Point& place : places) {
        place = {random.real(0, kContentSize.width), random.real(0, kContentSize.height)};
    }
    return places;
}

// Starts again at the left edge once x has reached the right one. With a width of 960, 959.5 goes
// on to 960.5, and the next step gives 0.
float movedOn(float x) {
    return x < kContentSize.width ? x + 1 : 0;
}

// The driver draws in the background; reading a pixel waits until it is through.
void finishDrawing(SDL_Renderer* renderer) {
    // One pixel is enough to make the call wait. It takes four bytes in this format, so `pixel`
    // holds the whole row and its size is the pitch.
    const SDL_Rect corner{0, 0, 1, 1};
    Uint32 pixel = 0;
    SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

// Finds the renderer by way of the current GL window, so a Window has to exist before this is
// called.
SDL_Renderer* currentRenderer() {
    return SDL_GetRenderer(SDL_GL_GetCurrentWindow());
}

void throughTheEngine(benchmark::State& state) {
    Window window({.size = kContentSize, .offscreen = true});
    Engine engine;
    const auto texture = std::make_shared<Texture>(whiteSquare());
    std::vector<Handle<Image>> sprites;
    for (const Point place : startingPlaces()) {
        sprites.push_back(engine.stage.add<Image>(texture, place));
    }
    // Declared after the sprites and therefore destroyed before them: the callback below holds a
    // reference to that vector.
    Scope scope(engine.clock);
    scope.eachFrame([&] {
        for (const auto& sprite : sprites) {
            sprite->x = movedOn(sprite->x);
        }
    });
    for ([[maybe_unused]] auto frame : state) {
        engine.step();
        window.present(engine);
        finishDrawing(currentRenderer());
    }
}

void byHand(benchmark::State& state) {
    const Window window({.size = kContentSize, .offscreen = true});
    SDL_Renderer* renderer = currentRenderer();
    const Pixels pixels = whiteSquare();
    // The temporary surface lasts until the end of this statement, which is long enough, since SDL
    // copies its pixels into the texture. The texture is declared after the window and so is
    // released before it.
    const Owned<SDL_Texture> texture(
        SDL_CreateTextureFromSurface(renderer, surfaceOver(pixels).get()));
    SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);

    // Each corner serves twice: as the texture coordinate, and, less a half and times kSide, as
    // the offset from the sprite's centre. The corner 0, 0 becomes -4, -4, and 1, 1 becomes 4, 4.
    constexpr std::array<SDL_FPoint, 4> kCorners{{{0, 0}, {1, 0}, {1, 1}, {0, 1}}};
    std::vector<Point> places = startingPlaces();
    std::vector<SDL_Vertex> vertices(places.size() * kCorners.size());
    std::vector<int> indices;
    // Two triangles for each square, sharing the diagonal from its first corner to its third: the
    // second sprite gets 4, 5, 6 and 4, 6, 7. The order never changes, so the indices are built
    // once, outside the timed loop.
    for (int first = 0; first < std::ssize(vertices); first += 4) {
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    for ([[maybe_unused]] auto frame : state) {
        // The vertices are overwritten in place. The vector was sized for four to a sprite, so the
        // iterator ends exactly at its end.
        auto vertex = vertices.begin();
        for (Point& place : places) {
            place.x = movedOn(place.x);
            for (const SDL_FPoint uv : kCorners) {
                *vertex++ = {{place.x + (uv.x - 0.5F) * kSide, place.y + (uv.y - 0.5F) * kSide},
                             {255, 255, 255, 255},
                             uv};
            }
        }
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, texture.get(), vertices.data(),
                           static_cast<int>(vertices.size()), indices.data(),
                           static_cast<int>(indices.size()));
        SDL_RenderPresent(renderer);
        // Inside the loop, so that the drawing itself is counted and not just the handing over of
        // commands.
        finishDrawing(renderer);
    }
}

BENCHMARK(throughTheEngine)->Name("sprites/engine")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(byHand)->Name("sprites/raw_sdl")->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace brimhold
