// How a skill gets from its caster to its targets: arrows, meteors, dashes and storms.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

void playTravel(SkillStage& stage, Travel travel);

}  // namespace brimhold::combat
