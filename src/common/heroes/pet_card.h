// The card that stands for a pet: portrait, level, enhancement and class stars.
#pragma once

#include <string>

#include "shell/toolkit/canvas.h"

namespace brimhold {

struct Pet;

struct PetCardOptions {
    std::string box = "images/icon/box_arrange_summons.png";
    Color boxTint;
    bool inUse = true;  // The portrait lies on the yellow frame.
    bool flip = false;  // Mirrors the portrait alone, for an opponent's pet.
    std::string levelLabel = "Lv.";
    Action onTap;  // Without it the card is only a picture.
    std::string name = "pet_card";
};

// About 100 by 100, around the position. A kind that the game data lacks has no portrait.
Canvas petImgMake(const Canvas& parent, const Pet& pet, Point at = {},
                  const PetCardOptions& options = {});

}  // namespace brimhold
