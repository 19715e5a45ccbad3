// Turning rays behind the chapter, stage or floor that the player has come to.
#pragma once

#include <string_view>

#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

struct PlaceGlow {
    std::string_view image;
    float rotateSpeed = 0;
    float life = 0;
    double amount = 0;
    float scale = 1;
    float scaleVar = 0;
    float maxAlpha = 1;
};

void addPlaceGlow(const Canvas& parent, Point at, const PlaceGlow& glow);

}  // namespace brimhold::lobbies
