// Breaks a text into lines and places its letters. The result does not depend on the window.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace brimhold {

class Face;
class Fonts;

enum class Align : std::uint8_t { Left, Center, Right };

struct TextStyle {
    float size = 20;
    bool bold = false;
    // A font family. The default font stands in for an empty or unknown name and for missing
    // letters.
    std::string font;
    // How the lines stand in relation to one another.
    Align align = Align::Left;
    // A wrapped text ends with more than a short word: its last line takes some from the one above.
    bool fillsLastLine = false;
    // With a width the text wraps. A height of 0 grows with the text; in a fixed height the letters
    // shrink until all lines fit.
    Size box;
    // Letters shrink until the longest line fits this width; 0 sets no limit.
    float maxWidth = 0;
};

struct TextLayout {
    struct Letter {
        char32_t code;
        Face* face;
        Point pen;  // on the baseline, from the top left corner of the text
        float advance;
    };

    // One for each character, blanks and line breaks too.
    std::vector<Letter> letters;
    Size size;
    float fontSize = 0;  // after shrinking
};

// Distances as shares of the font size.
inline constexpr float kLineHeight = 1.25F;
inline constexpr float kBaseline = 0.99F;

// Bytes that are not UTF-8 show as the replacement mark.
TextLayout layOutText(Fonts& fonts, std::string_view text, const TextStyle& style);

}  // namespace brimhold
