// What a pet does at the moment its blow lands, applied and shown.
#pragma once

#include "combat/pets/pet_fighter.h"

namespace brimhold::combat {

class Unit;

void landBasicHit(PetFighter& pet);
void landPetSkill(PetFighter& pet, const SkillSpec& skill);

// Puts an effect skill on one target the way that a hero's cast does, but without an impact. With
// `finish` it ends `action`. No pet of the present game data casts this way.
void buffbyPet(PetFighter& pet, const SkillSpec& skill, Unit& target, bool finish, ActionId action);

}  // namespace brimhold::combat
