// The one list of the art that is made by code.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

// Styles that rows and templates can name, beside those of content/templates.
void addPainters(Studio& studio, const Path& source);

// Families of pictures that follow from the game data and have no rows in content/art.
void addFamilies(Catalogue& catalogue);

}  // namespace brimhold::content
