#include "common/flows/new_day.h"

#include "common/flows/player_load.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/layers.h"
#include "shell/navigation/navigation.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/canvas.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold {
namespace {

// Whether the page can be opened again without taking anything from the player's hands.
bool isUndisturbed(const Game& game) {
    return game.engine.pages.overlay() == nullptr && !game.engine.pages.moving() &&
           game.layers.rootPopupLayer->numChildren() == 0 && !game.loadingOverlay.isShown() &&
           !game.tutorial.running() && !game.tutorial.mainStepDue() &&
           game.engine.input.editor() == nullptr && !game.backKey.isReserved();
}

}  // namespace

void followDay(Game& game, Scope& scope, const Route& page) {
    scope.eachFrame([&game, &scope, page] {
        if (!game.data.progress.dayIsOver(game.serverClock.t()) || !isUndisturbed(game)) {
            return;
        }
        // A login copes better with a load that fails than a page does that is half of yesterday.
        dataInit(
            game, scope, [&game, page] { game.navigation.gotoS(page); },
            [&game] { game.lifecycle.leaveFor(route::Logo{}); });
    });
}

}  // namespace brimhold
