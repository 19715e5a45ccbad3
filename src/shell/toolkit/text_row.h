// A line made of texts and pictures, each starting where the one before ends.
#pragma once

#include <vector>

#include "shell/toolkit/canvas.h"

namespace brimhold {

struct RowPiece {
    // A text,
    Words text;
    float size = 20;
    bool bold = false;
    Fill fill;
    float width = 0;  // It wraps at this width, and then hangs from the top of the row.
    float height = 0;
    bool systemFont = false;
    std::string font;
    // or a picture.
    std::string imgName;
    Color imgColor;

    Action action;  // Makes the piece a button.
    TouchListener touch;
};

// The row starts at `at`. Without pieces nothing is made and the result is empty.
Canvas makeMultiTextGroup(const Canvas& parent, const std::vector<RowPiece>& pieces, Point at = {});

}  // namespace brimhold
