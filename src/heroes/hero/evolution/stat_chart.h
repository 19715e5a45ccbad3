// A hero's nine stats at its present step of evolution, and at the next.
#pragma once

#include "data/player/heroes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

// Around the position.
void addStatChart(const Canvas& parent, const Hero& hero, Point at);

}  // namespace brimhold::heroes
