// Everything that the target `content` does.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

// The studio with its painters and the catalogue of all pictures.
struct Art {
    explicit Art(const Workshop& workshop);

    Studio studio;
    Catalogue catalogue;
};

// Brings assets/ and cdn/ of the build folder up to date. Returns how many files had to be made.
int buildContent(const Workshop& workshop);

}  // namespace brimhold::content
