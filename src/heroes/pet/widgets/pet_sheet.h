// A pet at full size, with its stars, name, skill and attack: on a panel, and as a popup.
#pragma once

#include "common/heroes/skill_info.h"
#include "data/player/pets.h"

namespace brimhold::heroes {

struct PetSheetOptions {
    TextId skillLabel;
    TextId attackLabel;
    std::string_view upgradeGap;  // Between the level and "(+2)".
    PetSkillView skillView = PetSkillView::Plain;
};

// Its origin is the name plate. The skill's popup opens in `page`.
void drawPetSheet(const Canvas& sheet, const Canvas& page, const Pet& pet,
                  const PetSheetOptions& options);

struct PetPopupOptions {
    TextId title;
    PetSheetOptions sheet;
    TextId closeLabel;
    // With an action, a second button closes the popup and runs it.
    TextId chooseLabel{};
    Action onChoose;
    float dim = 0.6F;
};

void openPetPopup(Game& game, const Pet& pet, const PetPopupOptions& options);

struct NewPetPopupOptions {
    TextId gained;  // Follows the pet's name.
    TextId closeLabel;
    float dim = 0.5F;
};

// Presents a pet that was just won.
void openNewPetPopup(const Canvas& page, const Pet& pet, const NewPetPopupOptions& options);

inline constexpr Color kPetNamePink = Color::hex(0xffa8d8);

}  // namespace brimhold::heroes
