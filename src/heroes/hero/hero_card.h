// The card on which the hero hall presents a hero.
#pragma once

#include "data/player/heroes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

// Draws around the origin, and leaves room for the skills.
void drawHeroCard(const Canvas& card, const Hero& hero, bool inParty);

}  // namespace brimhold::heroes
