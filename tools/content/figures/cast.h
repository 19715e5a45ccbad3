// Every picture of the heroes, monsters and pets in content/figures.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content::figures {

// Poses, portraits, the art of raid bosses and the speakers of the tutorial.
void addCast(Catalogue& catalogue);

// The styles "figure" and "face", with which any row or template can show one of the cast.
void addFigurePainters(Studio& studio, const Path& source);

}  // namespace brimhold::content::figures
