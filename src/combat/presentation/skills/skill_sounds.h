// Which sound goes with which skill.
#pragma once

#include <string_view>

#include "combat/presentation/skills/skill_looks.h"

namespace brimhold::combat {

class SkillStage;

// A key of the sound table; empty for a skill that is silent, or sounds only on its way.
std::string_view soundOfSkill(int s_skill, const SkillLooks& looks = kSkillLooks);

void playSkillSound(SkillStage& stage, int s_skill);

}  // namespace brimhold::combat
