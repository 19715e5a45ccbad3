#include "login/settings/account_actions.h"

#include "login/api.h"
#include "shell/bridge/bridge.h"
#include "shell/game.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/game_setting.h"

namespace brimhold::login {
namespace {

namespace words = text::game_setting;

// Shows the loading overlay until the bridge has answered. A failure leaves the platform's account
// in an unknown state, so it ends the application.
Bridge::Answer mustSucceed(Game& game, const Words& failure, Action then) {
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

Action leavingFor(Game& game, Route route) {
    return [&game, route = std::move(route)] { game.lifecycle.leaveFor(route); };
}

void leaveMember(Game& game, Scope& scope) {
    const Action leave = [&game, &scope] {
        if (game.session.isGuest) {
            game.bridge.resetAU(scope, {});
        }
        game.lifecycle.leaveFor(route::LoginZell{});
    };
    api::leaveMember(game, scope, [&game, &scope, leave](const LeaveReply& reply) {
        if (reply.endsApp()) {
            game.popups.fatal(reply.msg);
        } else {
            game.popups.notice(scope, reply.msg, leave);
        }
    });
}

void withdraw(Game& game, Scope& scope) {
    const Action leave = [&game, &scope] { leaveMember(game, scope); };
    if (game.bridge.present() && !game.session.isGuest) {
        game.bridge.unregister(scope, mustSucceed(game, words::kSecessionArr, leave));
    } else {
        leave();
    }
}

void signInAsMember(Game& game, Scope& scope) {
    game.loadingOverlay.show();
    game.bridge.zellLoginAsMember(scope, [&game](const BridgeEvent& event) {
        game.loadingOverlay.hide();
        if (event.succeeded()) {
            game.lifecycle.leaveFor(route::LoginZell{});
        }
    });
}

}  // namespace

void askToLogOut(Game& game, Scope& scope) {
    game.popups.confirm(scope, words::kAskLogout, [&game, &scope] {
        const Action leave = leavingFor(game, route::LoginZell{});
        if (game.bridge.present()) {
            game.bridge.logout(scope, mustSucceed(game, words::kLogoutArr, leave));
        } else {
            leave();
        }
    });
}

void askToChangeServer(Game& game, Scope& scope) {
    const Action leave = leavingFor(game, route::LoginZell{});
    game.popups.confirm(scope, words::kAskServerChange, [&game, &scope, leave] {
        if (game.bridge.present()) {
            game.bridge.resetAU(scope, [leave](const BridgeEvent&) { leave(); });
        } else {
            leave();
        }
    });
}

void askToWithdraw(Game& game, Scope& scope) {
    game.popups.confirm(scope, words::kAskDeleteAccount, [&game, &scope] {
        game.popups.confirm(scope, words::kAskWithdrawAgain,
                            [&game, &scope] { withdraw(game, scope); });
    });
}

void askToLogOutAndRestart(Game& game, Scope& scope) {
    const bool guest = game.session.isGuest;
    const Words question = guest ? Words(words::kAskGuestLogout) : Words(words::kAskMemberLogout);
    game.popups.confirm(scope, question, [&game, &scope, guest] {
        if (!game.bridge.present()) {
            return;
        }
        if (guest) {
            signInAsMember(game, scope);
        } else {
            game.bridge.logout(
                scope, mustSucceed(game, words::kLogoutArr, leavingFor(game, route::Logo{})));
        }
    });
}

void showComingSoon(Game& game, Scope& scope) {
    game.topBar.topView(false);
    game.popups.notice(scope, "Coming Soon", [&game] { game.topBar.topView(true); });
}

}  // namespace brimhold::login
