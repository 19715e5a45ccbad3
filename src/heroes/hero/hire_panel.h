// The right half of the hire screen: one kind of hero, and the terms on which it joins.
#pragma once

#include "heroes/hero/rules.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

// It registers the tutorial's target "hire_button", when the kind has a price.
Canvas addHirePanel(const Canvas& window, const UnitSpec& kind,
                    const std::function<void(HireOffer)>& onHire);

}  // namespace brimhold::heroes
