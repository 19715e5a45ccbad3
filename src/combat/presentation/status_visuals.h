// The small, moving pictures that show which effects hold a unit.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

// Makes the visual in `into`, a group that has the bearer's origin, and ties it to nothing else:
// the caller steps it and removes it. Empty when the effect has no look.
Handle<StatusVisual> addStatusVisual(LookStage& stage, const StatusLook& look, const Bearer& bearer,
                                     Group& into);

// Whether the visual belongs under the bearer's feet instead of before its figure.
bool liesOnGround(const StatusLook& look);

}  // namespace brimhold::combat
