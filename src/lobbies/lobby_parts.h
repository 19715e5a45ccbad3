// What the lobbies have in common: the menu and the way home.
#pragma once

#include <string_view>
#include <vector>

#include "common/widgets/menu_row.h"
#include "shell/env.h"
#include "shell/routes/route.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

inline constexpr Millis kOverlaySlide = 150;
inline constexpr Millis kPageFade = 200;
inline constexpr std::string_view kLockIcon = "images/icon/icon_lock.png";

// A button's action that slides an overlay up.
Action opener(Game& game, Route overlay);

// Inventory, shop, formation upgrade and skill upgrade.
std::vector<MenuEntry> lobbyMenu(Game& game);

void goHome(Game& game, Millis fadeTime = kPageFade);
void goToRegion(Game& game, MapRegion region);

}  // namespace brimhold::lobbies
