// Gear and jewels drawn in full colour, which look richer in a bag than a tinted glyph.
#pragma once

#include "tools/content/figures/ink.h"

namespace brimhold::content::figures {

// Draws around the origin, within 36 units, what the glyph stands for. False, with nothing drawn,
// for a glyph that has no such drawing. `rank` from 0 to 3 adds ornament.
bool drawGear(Ink& ink, const std::string& glyph, const Colour& material, int rank);

}  // namespace brimhold::content::figures
