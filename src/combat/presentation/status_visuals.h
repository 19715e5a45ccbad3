// The small, moving pictures that show which effects hold a unit.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

// Empty when the effect has no look.
Handle<StatusVisual> addStatusVisual(const StatusLook& look, Unit& unit);

}  // namespace brimhold::combat
