// The icons of items and skills, made by rule from the game data.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content::figures {

// One picture for each that a row of Item, Skill or PetSkill names, from its glyph and palette.
void addIcons(Catalogue& catalogue);

}  // namespace brimhold::content::figures
