/*
 * Leads from the home screen to other pages: a building fades to its page with no delay, a menu
 * icon slides an overlay up in 300 ms, and openWorldMap() picks the map by the region noted in
 * env.
 */
#include "home/hub/menu_move.h"

#include "shell/env.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"

namespace brimhold::home {
namespace {

// A region without a case of its own gets the general map.
Route mapOf(MapRegion region) {
    switch (region) {
        case MapRegion::Desert:
            return route::MapDesert{};
        case MapRegion::Lorvan:
            return route::MapLorvan{};
        default:
            return route::Map{};
    }
}

}  // namespace

void enterBuilding(Game& game, Route page) {
    game.sound.ePlay("Building");
    game.navigation.movePage(std::move(page), fade(0));
}

void openMenuOverlay(Game& game, Route page) {
    game.sound.ePlay("Menu");
    game.navigation.openOverlay(std::move(page), slideUp(300));
}

void openWorldMap(Game& game) {
    game.navigation.movePage(mapOf(game.env.mapMoveFlag), fade(0));
}

}  // namespace brimhold::home
