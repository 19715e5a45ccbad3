// Reads content/art/*.tsv: file, size, template, palette, glyph, caption, options.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

void addArtTables(Catalogue& catalogue, const Workshop& workshop);

}  // namespace brimhold::content
