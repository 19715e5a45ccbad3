/*
 * Asks the player and then returns to the login page, either by logging out or by changing the
 * server. When the bridge is present its answer comes first; without it the game leaves at once.
 */
#include "login/settings/account_actions.h"

#include "shell/bridge/bridge.h"
#include "shell/game.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/game_setting.h"

namespace brimhold::login {
namespace {

namespace words = text::game_setting;

}  // namespace

void askToLogOut(Game& game, Scope& scope) {
    // `game` and `scope` are captured by reference and used after this function has returned, so
    // both must outlive the question and the bridge's answer.
    game.popups.confirm(scope, words::kAskLogout, [&game, &scope] {
        if (!game.bridge.present()) {
            game.lifecycle.leaveFor(route::LoginZell{});
            return;
        }
        game.loadingOverlay.show();
        game.bridge.logout(scope, [&game](const BridgeEvent& event) {
            game.loadingOverlay.hide();
            if (event.succeeded()) {
                game.lifecycle.leaveFor(route::LoginZell{});
            } else {
                // Nobody knows in which state the platform's account is now.
                game.popups.fatal(words::kLogoutArr);
            }
        });
    });
}

void askToChangeServer(Game& game, Scope& scope) {
    const Action leave = [&game] { game.lifecycle.leaveFor(route::LoginZell{}); };
    game.popups.confirm(scope, words::kAskServerChange, [&game, &scope, leave] {
        if (game.bridge.present()) {
            // The event is ignored: the game leaves whether or not the reset succeeded.
            game.bridge.resetAU(scope, [leave](const BridgeEvent&) { leave(); });
        } else {
            leave();
        }
    });
}

}  // namespace brimhold::login
