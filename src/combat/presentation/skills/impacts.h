// What a skill shows where it lands, and when within that show it takes effect.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

void playImpact(SkillStage& stage, Impact impact);

}  // namespace brimhold::combat
