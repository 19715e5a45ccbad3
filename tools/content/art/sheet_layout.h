// Where the frames of a picture lie in its image.
#pragma once

#include <string>
#include <vector>

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

struct SheetLayout {
    Size size;
    std::vector<Box> places;  // in frame order
};

SheetLayout layOut(const Picture& picture);

// The text of NAME.frames.tsv.
std::string frameTable(const Picture& picture, const SheetLayout& layout);

}  // namespace brimhold::content
