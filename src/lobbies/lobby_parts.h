// What the lobbies have in common: the menu, the ways out, and the glow at the player's place.
#pragma once

#include <string_view>
#include <vector>

#include "common/widgets/menu_row.h"
#include "shell/env.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/route.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

inline constexpr Millis kOverlaySlide = 150;
inline constexpr Millis kPageFade = 200;
inline constexpr std::string_view kLockIcon = "images/icon/icon_lock.png";

// A button's action that opens an overlay.
Action opener(Game& game, Route overlay, Transition transition = slideUp(kOverlaySlide));

// Inventory, shop, formation upgrade and skill upgrade.
std::vector<MenuEntry> lobbyMenu(Game& game);

void goHome(Game& game, Millis fadeTime = kPageFade);
void goToRegion(Game& game, MapRegion region);

struct PlaceGlow {
    std::string_view image;
    float rotateSpeed = 0;
    float life = 0;
    double amount = 0;
    float scale = 1;
    float scaleVar = 0;
    float maxAlpha = 1;
};

// Turning rays behind the chapter, stage or floor that the player has come to.
void addPlaceGlow(const Canvas& parent, Point at, const PlaceGlow& glow);

}  // namespace brimhold::lobbies
