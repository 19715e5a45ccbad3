#include "lobbies/lobby_parts.h"

#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/shop.h"

namespace brimhold::lobbies {

Action opener(Game& game, Route overlay) {
    return [&game, overlay = std::move(overlay)] {
        game.navigation.openOverlay(overlay, slideUp(kOverlaySlide));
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
    const Route pages[] = {route::Map{}, route::MapDesert{}, route::MapLorvan{}};
    game.navigation.movePage(pages[static_cast<int>(region) - 1], fade(kPageFade));
}

}  // namespace brimhold::lobbies
