// A pet's attack and skill at its level and enhancement.
#pragma once

#include <span>

#include "data/specs/unit_specs.h"

namespace brimhold {

// The attack of a pet of that kind, rounded down.
double dmgfcn(const PetSpec& kind, int level, int upgrade);

// The skill with the bonuses of exactly that enhancement level; those below it do not add up.
PetSkillSpec enhancedPetSkill(PetSkillSpec skill, int upgrade,
                              std::span<const PetEnhanceEffectSpec> effects);

}  // namespace brimhold
