/*
 * Builds what several lobby pages need: button actions that open overlays, the menu row made of
 * them, page changes with a fade, and the glow. The menu and the actions keep only a reference to
 * the game, and nothing is opened before a button runs its action.
 */
#include "lobbies/lobby_parts.h"

#include "shell/game.h"
#include "shell/particles/particles.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/shop.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::lobbies {

// The action owns its route but refers to `game`, which must outlive each button that holds it.
Action opener(Game& game, Route overlay, Transition transition) {
    return [&game, overlay = std::move(overlay), transition] {
        game.navigation.openOverlay(overlay, transition);
    };
}

std::vector<MenuEntry> lobbyMenu(Game& game) {
    return {{"images/icon/icon_inventory.png", opener(game, route::Inventory2{})},
            {"images/icon/icon_store.png", opener(game, route::Market{})},
            {"images/icon/icon_formation.png", opener(game, route::PositionUpgrade{})},
            {"images/icon/icon_menu_skill_inforce.png", opener(game, route::SkillUpgrade{})}};
}

void goHome(Game& game, Millis fadeTime) {
    game.navigation.movePage(route::Base{}, fade(fadeTime));
}

void goToRegion(Game& game, MapRegion region) {
    // Region codes start at 1 and follow the order of this array, so region 2 gives index 1, the
    // desert map. A code outside 1 to 3 would read past the array.
    const Route pages[] = {route::Map{}, route::MapDesert{}, route::MapLorvan{}};
    game.navigation.movePage(pages[static_cast<int>(region) - 1], fade(kPageFade));
}

void addPlaceGlow(const Canvas& parent, Point at, const PlaceGlow& glow) {
    const auto rays = newBeam(parent, at,
                              {.look = {.imageSheet = wholePicture(parent.game(), glow.image),
                                        .scale = {glow.scale, glow.scale},
                                        .scaleVar = glow.scaleVar,
                                        .maxAlpha = glow.maxAlpha,
                                        .blendMode = Blend::Add,
                                        .amount = glow.amount},
                               .rotateSpeed = glow.rotateSpeed,
                               .randomReverse = true,
                               .angleRange = {0, 360},
                               .anchor = {1, 1},
                               .life = glow.life});
    rays->name = "place_glow";
    // Sent behind what `parent` already holds, so the glow may be added after the picture it
    // surrounds.
    rays->toBack();
}

}  // namespace brimhold::lobbies
