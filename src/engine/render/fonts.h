// Finds fonts by name and keeps the pictures of their letters.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/render/texture.h"

namespace brimhold {

class Face;

// The picture of one letter. `box` is in pixels of the size that was asked for, from the pen.
struct Glyph {
    const Texture* texture = nullptr;  // null for a blank
    Box area;
    Box box;
};

class Fonts {
public:
    struct Metrics {
        Face* face = nullptr;  // the face that has the letter
        char32_t code = 0;     // the letter, or the mark that stands in for it
        float advance = 0;     // as a share of the font size
    };

    Fonts();
    ~Fonts();

    // Chooses the regional letter forms of the default font: "ko", "ja" or "zh".
    void setLanguage(std::string_view language);

    Face& face(const std::string& family, bool bold);
    Metrics measure(Face& face, char32_t code);
    // Good until the next call of trim().
    const Glyph& glyph(Face& face, char32_t code, int pixelSize, int outline);
    // Forgets all pictures when they have come to take too much room. Call it between frames.
    void trim();

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace brimhold
