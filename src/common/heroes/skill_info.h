// The popups that explain a hero's skill and a pet's, and the icon that opens the first.
#pragma once

#include "data/player/heroes.h"
#include "shell/popups/modal.h"

namespace brimhold {

// Opens above all pages. Both popups are empty when the game data lacks that level of the skill.
Handle<Modal> skillInfo(Game& game, SkillLevel skill);
inline Handle<Modal> skillInfo(Game& game, int skill) {
    return skillInfo(game, {.skill = skill, .lv = 1});
}

// With Preview, a stepper shows the skill at each enhancement.
enum class PetSkillView { Plain, Preview };

// `skill` is the kind's `skill1` with the pet's level, and `upgrade` the pet's enhancement.
Handle<Modal> petSkillInfo(const Canvas& parent, SkillLevel skill, int upgrade,
                           PetSkillView view = PetSkillView::Plain);

// A hero skill's icon with its level on a strip; a tap opens skillInfo(). Empty for skill 0.
Canvas addSkillIcon(const Canvas& parent, SkillLevel skill, Point at);

}  // namespace brimhold
