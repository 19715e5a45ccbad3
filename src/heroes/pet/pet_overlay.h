// What the five overlays of the dragon hall have in common.
#pragma once

#include "shell/page.h"

namespace brimhold::heroes {

inline constexpr std::string_view kDragonHallPicture = "in_Hall_of_Dragons.jpg";
inline constexpr Millis kPetFadeTime = 150;
inline constexpr Millis kPetCloseTime = 300;

class PetOverlay : public Page {
public:
    using Page::Page;

protected:
    // The hall behind the standard window.
    Canvas addHallWindow(WindowOptions options);
    // The hall behind a panel on the left, which leaves the right half to a PetGrid.
    Canvas addHallPanel(std::string titleImage, HelpTopic help, Action onClose = {});
    void returnToNest();
};

}  // namespace brimhold::heroes
