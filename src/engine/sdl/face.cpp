#include "engine/sdl/face.h"

#include "engine/sdl/owned.h"

namespace brimhold {
namespace {

// Advances come in whole pixels, so they are measured on huge letters.
constexpr int kMeasuringSize = 1000;

// The smallest box around the pixels that are not clear.
SDL_Rect inkOf(const Pixels& pixels) {
    SDL_Rect ink{};
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            if (pixels.at(x, y)[3] != 0) {
                const SDL_Rect dot{x, y, 1, 1};
                SDL_UnionRect(&ink, &dot, &ink);
            }
        }
    }
    return ink;
}

}  // namespace

Face::Face(const std::string& file, int index, bool bold) : bold_(bold) {
    TTF_Init();
    font_ = TTF_OpenFontIndex(file.c_str(), kMeasuringSize, index);
    if (font_ != nullptr) {
        TTF_SetFontHinting(font_, TTF_HINTING_NONE);
    }
}

Face::~Face() {
    if (font_ != nullptr) {
        TTF_CloseFont(font_);
    }
    TTF_Quit();
}

bool Face::resize(int pixelSize) {
    if (font_ != nullptr && pixelSize != pixelSize_ && TTF_SetFontSize(font_, pixelSize) == 0) {
        pixelSize_ = pixelSize;
    }
    return pixelSize == pixelSize_;
}

std::optional<float> Face::advance(char32_t code) {
    const auto [entry, isNew] = advances_.try_emplace(code);
    int pixels = 0;
    if (isNew && resize(kMeasuringSize) && TTF_GlyphIsProvided32(font_, code) != 0 &&
        TTF_GlyphMetrics32(font_, code, nullptr, nullptr, nullptr, nullptr, &pixels) == 0) {
        entry->second = static_cast<float>(pixels) / kMeasuringSize;
    }
    return entry->second;
}

Face::Picture Face::draw(char32_t code, int pixelSize, int margin) {
    int left = 0;
    int top = 0;
    if (!resize(pixelSize) ||
        TTF_GlyphMetrics32(font_, code, &left, nullptr, nullptr, &top, nullptr) != 0) {
        return {};
    }
    const Owned<SDL_Surface> surface(TTF_RenderGlyph32_Blended(font_, code, {255, 255, 255, 255}));
    const Pixels line = surface ? toPixels(*surface) : Pixels{};
    const SDL_Rect ink = inkOf(line);
    if (ink.w == 0) {
        return {};
    }
    // The surface is a whole line, widened for a letter that reaches out to the left or the top.
    const Point pen{std::max(-left, 0), std::max(top, TTF_FontAscent(font_))};
    Picture picture{Pixels(ink.w + 2 * margin, ink.h + 2 * margin),
                    Point{ink.x - margin, ink.y - margin} - pen};
    for (int y = 0; y < picture.pixels.height; ++y) {
        for (int x = 0; x < picture.pixels.width; ++x) {
            const SDL_Point from{ink.x + x - margin, ink.y + y - margin};
            std::uint8_t* pixel = picture.pixels.at(x, y);
            std::fill_n(pixel, 3, 255);
            pixel[3] = SDL_PointInRect(&from, &ink) == SDL_TRUE ? line.at(from.x, from.y)[3] : 0;
        }
    }
    return picture;
}

}  // namespace brimhold
