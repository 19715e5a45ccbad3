// The card of one kind of egg, with a row of buttons for one draw and a row for a batch.
#pragma once

#include "heroes/pet/rules.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

Fill eggGradient(Egg egg);

// Draws around the origin.
void drawOfferCard(const Canvas& card, const SummonOffer& offer,
                   const std::function<void(Draw)>& onDraw);

}  // namespace brimhold::heroes
