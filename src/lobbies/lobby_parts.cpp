#include "lobbies/lobby_parts.h"

#include <fmt/core.h>

#include "engine/display/image.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/particles/particles.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/shop.h"
#include "shell/toolkit/resources.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kHelpFromCorner{-112, 93};
constexpr Point kExitFromCorner{-44, 93};

}  // namespace

SheetRef particleSheet(Game& game, std::string_view name) {
    const Image picture(game.resources.picture(fmt::format("images/effect/{}.png", name)));
    return Sheet::grid(picture.texture(), picture.naturalSize(), 1);
}

void addPlaceGlow(const Canvas& parent, Point at, const PlaceGlow& glow) {
    const auto rays = newBeam(parent, at,
                              {.look = {.imageSheet = particleSheet(parent.game(), glow.image),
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
    rays->toBack();
}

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
