// The card on which the hero hall presents a hero.
#pragma once

#include "heroes/hero/rules.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

inline constexpr float kCardSkillScale = 0.75F;

// Draws around the origin. The result is the skill icons, of which an unused one is empty.
std::array<Handle<Image>, kTrainedSkills> drawHeroCard(const Canvas& card, const Hero& hero,
                                                       bool inParty);

}  // namespace brimhold::heroes
