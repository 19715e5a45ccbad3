// What the server does so that a beginner can follow the guide from its first step to its last.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

// Whether some of the guide's main steps are still to do.
bool isGuided(const Account& account);

// The design that the guide has the player craft, and its materials.
void giveCraftingKit(Context& c);

// The guide praises the shield that it has the player craft, so that one is never botched.
void spareFromBotching(Context& c, OwnedItem& shield);

}  // namespace brimhold::standin
