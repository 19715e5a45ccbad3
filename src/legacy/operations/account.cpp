/*
 * Leads the player out of an account through questions, the platform's bridge and the server.
 * Withdrawing asks twice, has the bridge unregister a member, and then has the server delete the
 * account. Logging out goes through the bridge alone, by different calls for members and guests.
 * The callbacks hold `game` and `scope` by reference, so both have to outlive every answer that is
 * still awaited.
 */
#include "legacy/operations/account.h"

#include "data/player_data.h"
#include "engine/device/device.h"
#include "shell/bridge/bridge.h"
#include "shell/game.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/game_setting.h"

namespace brimhold::legacy {
namespace {

namespace words = text::game_setting;

struct LeaveReply {
    std::string msg;
    // 2 is the one value that ends the application; with any other, also the default, the player
    // goes on to the login.
    int APP_RESTART = 0;
    BRIMHOLD_FIELDS(msg, APP_RESTART)

    bool endsApp() const { return APP_RESTART == 2; }
};

// Shows the loading overlay until the bridge has answered. A failure leaves the platform's account
// in an unknown state, so it ends the application.
Bridge::Answer mustSucceed(Game& game, const Words& failure, Action then) {
    // Runs when the handler is made, not when the answer comes. Each handler has to be given to a
    // bridge call, or the overlay stays up.
    game.loadingOverlay.show();
    return [&game, failure, then = std::move(then)](const BridgeEvent& event) {
        game.loadingOverlay.hide();
        if (event.succeeded()) {
            then();
        } else {
            game.popups.fatal(failure);
        }
    };
}

// Deletes the account, and what the device holds of it.
void leaveMember(Game& game, Scope& scope) {
    const auto answered = [&game, &scope](const LeaveReply& reply) {
        if (reply.endsApp()) {
            game.popups.fatal(reply.msg);
            return;
        }
        game.popups.notice(scope, reply.msg, [&game, &scope] {
            // The reset is given no handler, so the login follows without regard to its result.
            if (game.session.isGuest) {
                game.bridge.resetAU(scope, {});
            }
            game.lifecycle.leaveFor(route::LoginZell{});
        });
    };
    game.net.send<LeaveReply>(scope,
                              {.url = "/game/main/leaveMember",
                               .data = {{"deviceID", game.device.id()}},
                               .brings = &LeaveReply::msg,
                               .store = [&game](const LeaveReply&) { game.data.forgetAccount(); }},
                              answered);
}

void withdraw(Game& game, Scope& scope) {
    const Action leave = [&game, &scope] { leaveMember(game, scope); };
    // A member is unregistered on the platform first, and the server is asked only if that
    // succeeds. Guests, and anyone without a bridge, go straight to the server.
    if (game.bridge.present() && !game.session.isGuest) {
        game.bridge.unregister(scope, mustSucceed(game, words::kSecessionArr, leave));
    } else {
        leave();
    }
}

}  // namespace

void askToWithdraw(Game& game, Scope& scope) {
    // The second question is asked from the first one's action, so nothing is sent until the
    // player has agreed to both.
    game.popups.confirm(scope, words::kAskDeleteAccount, [&game, &scope] {
        game.popups.confirm(scope, words::kAskWithdrawAgain,
                            [&game, &scope] { withdraw(game, scope); });
    });
}

void askToLogOutAndRestart(Game& game, Scope& scope) {
    // Read once, so that the question and the path taken after it agree even if the session
    // changes in between.
    const bool guest = game.session.isGuest;
    const Words question = guest ? Words(words::kAskGuestLogout) : Words(words::kAskMemberLogout);
    game.popups.confirm(scope, question, [&game, &scope, guest] {
        if (!game.bridge.present()) {
            return;
        }
        if (!guest) {
            game.bridge.logout(scope, mustSucceed(game, words::kLogoutArr, [&game] {
                                   game.lifecycle.leaveFor(route::Logo{});
                               }));
            return;
        }
        game.loadingOverlay.show();
        // Unlike a member's logout, a failure here is not fatal: the overlay goes, and the player
        // stays where they are.
        game.bridge.zellLoginAsMember(scope, [&game](const BridgeEvent& event) {
            game.loadingOverlay.hide();
            if (event.succeeded()) {
                game.lifecycle.leaveFor(route::LoginZell{});
            }
        });
    });
}

}  // namespace brimhold::legacy
