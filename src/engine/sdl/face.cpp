/*
 * Opens one font from a file mapped into memory, measures its letters, and renders them as white
 * pictures whose alpha is the shape. SDL_ttf reads through a stream over that mapping, so the
 * mapping has to outlive the font. Measuring and drawing share one font object at different sizes,
 * and both go through resize() first. Advances are cached for each letter; pictures are not, so a
 * caller that wants one again has to keep it.
 */
#include "engine/sdl/face.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/sdl/owned.h"

namespace brimhold {
namespace {

// Advances come in whole pixels, so they are measured on huge letters.
constexpr int kMeasuringSize = 1000;

// The library draws letters in 32 bits a pixel, with alpha on top.
std::uint8_t alphaAt(const SDL_Surface& letter, int x, int y) {
    const auto* bytes = static_cast<const std::uint8_t*>(letter.pixels);
    return reinterpret_cast<const Uint32*>(bytes + std::ptrdiff_t{y} * letter.pitch)[x] >> 24;
}

// The smallest box around the pixels that are not clear.
SDL_Rect inkOf(const SDL_Surface& letter) {
    // The box starts inside out: a wholly clear letter ends with left = w and right = 0, and the
    // clamp at the end turns that into a width of 0, which draw() takes for a blank.
    int left = letter.w;
    int right = 0;
    int top = letter.h;
    int bottom = 0;
    for (int y = 0; y < letter.h; ++y) {
        for (int x = 0; x < letter.w; ++x) {
            if (alphaAt(letter, x, y) != 0) {
                left = std::min(left, x);
                right = std::max(right, x + 1);
                top = std::min(top, y);
                bottom = y + 1;
            }
        }
    }
    return {left, top, std::max(right - left, 0), std::max(bottom - top, 0)};
}

}  // namespace

MappedFile::MappedFile(const std::string& file) {
    const int descriptor = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat status {};
    if (descriptor >= 0 && ::fstat(descriptor, &status) == 0 && status.st_size > 0) {
        size_ = status.st_size;
        start_ = ::mmap(nullptr, size_, PROT_READ, MAP_PRIVATE, descriptor, 0);
    }
    // A mapping stays valid after its descriptor is closed.
    if (descriptor >= 0) {
        ::close(descriptor);
    }
}

MappedFile::~MappedFile() {
    if (size_ > 0) {
        ::munmap(start_, size_);
    }
}

SDL_RWops* MappedFile::open() const {
    const bool isThere = size_ > 0 && start_ != MAP_FAILED;
    return isThere ? SDL_RWFromConstMem(start_, static_cast<int>(size_)) : nullptr;
}

Face::Face(const std::string& file, int index, bool bold) : file_(file), bold_(bold) {
    TTF_Init();
    // The 1 lets SDL_ttf close the stream; the memory under it stays with file_.
    font_ = TTF_OpenFontIndexRW(file_.open(), 1, kMeasuringSize, index);
    if (font_ != nullptr) {
        TTF_SetFontHinting(font_, TTF_HINTING_NONE);
    }
}

// The font closes here, before file_ goes as a member. SDL_ttf counts its TTF_Init calls, so each
// face gives back just its own.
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
    // After a failed change pixelSize_ still holds the old size, so the answer is false and the
    // next call tries again.
    return pixelSize == pixelSize_;
}

std::optional<float> Face::advance(char32_t code) {
    const auto [entry, isNew] = advances_.try_emplace(code);
    int pixels = 0;
    if (isNew && resize(kMeasuringSize) && TTF_GlyphIsProvided32(font_, code) != 0 &&
        TTF_GlyphMetrics32(font_, code, nullptr, nullptr, nullptr, nullptr, &pixels) == 0) {
        // An advance of 560 pixels at size 1000 becomes 0.56. A letter that fails keeps its empty
        // entry and is not tried again.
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
    const SDL_Rect ink = surface ? inkOf(*surface) : SDL_Rect{};
    if (ink.w == 0) {
        return {};
    }
    // The surface is a whole line, widened for a letter that reaches out to the left or the top.
    const Point pen{std::max(-left, 0), std::max(top, TTF_FontAscent(font_))};
    // With ink at (3, 8), a margin of 2 and the pen at (0, 30), the corner is (1, -24): one pixel
    // right of the pen and 24 above it.
    Picture picture{Pixels(ink.w + 2 * margin, ink.h + 2 * margin),
                    Point{ink.x - margin, ink.y - margin} - pen};
    for (int y = 0; y < picture.pixels.height; ++y) {
        for (int x = 0; x < picture.pixels.width; ++x) {
            const SDL_Point from{ink.x + x - margin, ink.y + y - margin};
            std::uint8_t* pixel = picture.pixels.at(x, y);
            // Clear pixels are white too, so that smooth scaling does not darken the edges.
            std::fill_n(pixel, 3, 255);
            pixel[3] =
                SDL_PointInRect(&from, &ink) == SDL_TRUE ? alphaAt(*surface, from.x, from.y) : 0;
        }
    }
    return picture;
}

}  // namespace brimhold
