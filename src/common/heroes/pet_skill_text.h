// The description of a pet's skill, with its values filled in.
#pragma once

#include <span>
#include <string>

#include "data/player/heroes.h"
#include "data/specs/unit_specs.h"

namespace brimhold {

class Specs;

// "Deals 120 damage", and at an enhancement above 0 "Deals 120 (+40) damage". Empty when the game
// data lacks that level of the skill.
std::string string_change(const Specs& specs, SkillLevel skill, int upgrade = 0);
std::string string_change(const PetSkillSpec& skill, std::span<const PetEnhanceEffectSpec> effects,
                          int upgrade = 0);

}  // namespace brimhold
