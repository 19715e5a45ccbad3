// What a skill shows where it lands, and when within that show it takes effect.
#pragma once

#include <vector>

#include "combat/combat_art.h"
#include "combat/presentation/presentation.h"

namespace brimhold::combat {

// They take long to decode, so a battle has that done before it begins.
std::vector<SheetRef> impactSheets(CombatArt& art);

void playImpact(SkillStage& stage, Impact impact);

}  // namespace brimhold::combat
