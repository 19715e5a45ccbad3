// Which sound goes with which skill.
#pragma once

#include <string_view>

namespace brimhold::combat {

// A key of the sound table; empty for a skill that is silent, or sounds only on its way.
std::string_view soundOfSkill(int s_skill);

}  // namespace brimhold::combat
