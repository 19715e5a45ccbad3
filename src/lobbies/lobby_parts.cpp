#include "lobbies/lobby_parts.h"

#include "engine/screen.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/shop.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kHelpFromCorner{-112, 93};
constexpr Point kExitFromCorner{-44, 93};

}  // namespace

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

void addCornerButtons(const Canvas& parent, HelpTopic topic, Millis fadeTime) {
    Game& game = parent.game();
    const Point corner{game.screen.sw, 0};
    parent.imageButton("images/icon/bg_Btn_1.png", corner + kHelpFromCorner,
                       [&game, topic] { helpInfofcn(game, topic); }, {.name = "help"});
    parent.imageButton("images/icon/bg_Btn_2.png", corner + kExitFromCorner,
                       [&game, fadeTime] { goHome(game, fadeTime); },
                       {.sound = Click::OutClose, .name = "exit"});
}

void goHome(Game& game, Millis fadeTime) {
    game.navigation.movePage(route::Base{}, fade(fadeTime));
}

void goToRegion(Game& game, MapRegion region) {
    const Route pages[] = {route::Map{}, route::MapDesert{}, route::MapLorvan{}};
    game.navigation.movePage(pages[static_cast<int>(region) - 1], fade(kPageFade));
}

}  // namespace brimhold::lobbies
