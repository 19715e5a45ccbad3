/*
 * Signs the player in through the bridge, or as a guest by the device's id, and only then offers
 * the start button. Entering the page asks the bridge for a stored session; a failed check brings
 * the login and guest buttons. The stored session, a fresh login and the guest path all meet in
 * allReady(), which takes effect once. The start tap then runs imageCheck(), versionCheck(),
 * goGetImage() and artIsThere() in turn, the last of which enters the game. ruvozLoginProgress_ is
 * set from the tap on the login button until the login is settled, and both buttons respect it.
 */
#include "login/title/messenger_login_page.h"

#include <fmt/core.h>

#include "core/settings.h"
#include "engine/engine.h"
#include "login/device_ids.h"
#include "shell/net/loading_overlay.h"
#include "shell/shell.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

namespace words = text::login;

constexpr Point kLoginButton{480, 550};
constexpr Point kLoginLabelOffset{50, 0};
constexpr float kLoginLabelWidth = 220;
constexpr Millis kReadyPause = 2000;
// Back from the messenger, its answer has this long to arrive.
constexpr Millis kAnswerPatience = 1000;

constexpr int kMessengerMissing = 4;
constexpr int kMessengerTooOld = 5;

}  // namespace

// The market number, written as text, serves as the version. The other constructor lets a derived
// edition give its own.
MessengerLoginPage::MessengerLoginPage(Game& game)
    : MessengerLoginPage(game, std::to_string(game.build.market)) {}

MessengerLoginPage::MessengerLoginPage(Game& game, std::string version)
    : LoginPage(game, {.version = std::move(version)}) {}

void MessengerLoginPage::enter() {
    LoginPage::enter();
    // The player may leave the game during a login, so coming back with one still open starts the
    // wait for its answer.
    game_.engine.onResume.connect(scope(), [this] {
        if (ruvozLoginProgress_) {
            resumedDuringLogin();
        }
    });
    if (game_.bridge.present()) {
        // The event is not looked at: the stored session is checked whether this call succeeded or
        // not.
        game_.bridge.showActiveUser(scope(), PlatformServer::Unspecified,
                                    [this](const BridgeEvent&) { checkRuvozSession(); });
        return;
    }
    // Without a bridge there is nothing to sign in to, so the device's id becomes the user id and
    // the start button shows at once.
    game_.session.user_id = deviceId();
    allReady();
    if (game_.build.emulCheck) {
        title().showGuestButton();
    }
}

std::string MessengerLoginPage::deviceId() const {
    return numericDeviceId(game_.device.id());
}

// deviceId() is virtual, so an edition that overrides it changes the id given here as well as the
// guest's.
DeviceIds MessengerLoginPage::deviceIds() const {
    return {deviceId(), game_.session.ruvozInfo.myInfo.pushRegistrationID};
}

void MessengerLoginPage::checkRuvozSession() {
    game_.loadingOverlay.show();
    game_.bridge.checkAuth(scope(), [this](const BridgeEvent& event) {
        game_.loadingOverlay.hide();
        if (event.succeeded()) {
            signedIn(event);
        } else {
            notSignedIn();
        }
    });
}

void MessengerLoginPage::notSignedIn() {
    showLoginButton();
}

void MessengerLoginPage::showLoginButton() {
    loginButton_ = makeLoginButton(kLoginButton);
    canvas().button(loginButton_, [this] { platformLogin(); }, {.name = "sign_in"});
    title().showGuestButton();
}

Handle<Node> MessengerLoginPage::makeLoginButton(Point position) {
    const Canvas button = canvas().group(position);
    button.image("images/button/btn_ruvoz.png");
    button.text(
        words::kMessengerLogin, kLoginLabelOffset,
        {.size = 25, .bold = true, .fill = Color{0.2, 0.2, 0.2}, .maxWidth = kLoginLabelWidth});
    return button;
}

void MessengerLoginPage::platformLogin() {
    // Reads and sets the flag in one step, so a second tap during an open login does nothing.
    if (std::exchange(ruvozLoginProgress_, true)) {
        return;
    }
    signedIn_ = false;
    game_.loadingOverlay.show();
    game_.bridge.login(scope(), [this](const BridgeEvent& event) { loginAnswered(event); });
}

void MessengerLoginPage::afterPlatformLogin(const BridgeEvent& event) {
    game_.loadingOverlay.hide();
    if (event.state == kMessengerMissing || event.state == kMessengerTooOld) {
        // The button stays inert until the player has been away to mend the messenger.
        const TextId reason =
            event.state == kMessengerMissing ? words::kMessengerMissing : words::kMessengerTooOld;
        game_.popups.notice(std::array{reason, words::kCheckMessenger, words::kStartAgain});
        return;
    }
    // Not reached when the messenger is missing or too old. The flag then stays set, which also
    // keeps guestTapped() shut, until resumedDuringLogin() clears it.
    ruvozLoginProgress_ = false;
    if (event.succeeded()) {
        signedIn(event);
    } else {
        loginCancelled();
    }
}

// Waits 1000 ms after the return. If the answer came in that time, afterPlatformLogin() has
// cleared the flag and nothing happens here; otherwise the login is given up, so that the player
// is not left behind the overlay and can tap again.
void MessengerLoginPage::resumedDuringLogin() {
    scope().after(kAnswerPatience, [this] {
        if (std::exchange(ruvozLoginProgress_, false)) {
            game_.loadingOverlay.hide();
        }
    });
}

void MessengerLoginPage::signedIn(const BridgeEvent& event) {
    signedIn_ = true;
    game_.session.storePlatformInfo(event);
    allReady();
}

Words MessengerLoginPage::guestWarning() const {
    return std::array{words::kGuestRisk, words::kGuestAnyway};
}

void MessengerLoginPage::guestTapped() {
    if (ruvozLoginProgress_) {
        return;
    }
    // Where emulCheck is set, allReady() leaves the guest button in place, so it can still be
    // tapped after a sign-in.
    if (signedIn_) {
        game_.popups.notice(words::kAlreadySignedIn);
        return;
    }
    // The second question opens only when the first is accepted; refusing either leaves the page
    // as it was.
    game_.popups.confirm(scope(), words::kAskGuest, [this] {
        game_.popups.confirm(scope(), guestWarning(), [this] { askToPlayAsGuest(); });
    });
}

void MessengerLoginPage::askToPlayAsGuest() {
    api::checkGuestLogable(game_, scope(), deviceId(), [this](const GuestCheckReply& reply) {
        // Only state 1 lets the guest in. Any other state shows the server's message and then
        // takes the guest button away, leaving the login button as the way in.
        if (reply.state != 1) {
            game_.popups.notice(scope(), reply.msg, [this] { title().removeGuestButton(); });
            return;
        }
        game_.session.isGuest = true;
        game_.session.user_id = deviceId();
        title().removeGuestButton();
        allReady();
    });
}

void MessengerLoginPage::allReady() {
    // A later call returns here, so the celebration and the sound cannot come twice.
    if (std::exchange(allReadyState_, true)) {
        return;
    }
    loginButton_.remove();
    title().showStartButton();
    title().celebrate();
    game_.sound.ePlay("Velmar_magicsquare");
    // The overlay stays over the page for 2000 ms while the emblem celebrates. Builds with
    // emulCheck skip this and keep the guest button.
    if (!game_.build.emulCheck) {
        title().removeGuestButton();
        game_.loadingOverlay.show();
        scope().after(kReadyPause, [this] { game_.loadingOverlay.hide(); });
    }
}

void MessengerLoginPage::versionCheck() {
    const std::optional<Update> update = messengerUpdate(check(), game_.build.market);
    // An update that is not announced counts as none, and the player goes straight on to the art.
    if (update && update->isAnnounced()) {
        offerUpdate(*update);
    } else {
        goGetImage();
    }
}

void MessengerLoginPage::offerUpdate(const Update& update) {
    const auto openStore = [this] {
        game_.device.openUrl(
            fmt::format("{}/r?c={}", game_.settings.link_server_url, game_.build.market));
    };
    if (update.level == Update::Level::Forced) {
        // A forced update leaves no way past: closing the notice opens the store and puts the same
        // notice up again for the player's return. The update is captured by value because the
        // callback runs after this method has ended.
        game_.popups.notice(scope(), updateMessage(update), [this, openStore, update] {
            openStore();
            offerUpdate(update);
        });
        return;
    }
    // Accepting gives the start button back, and the next tap checks the versions afresh.
    // Declining goes on to the art with the present version.
    const Action accept = [this, openStore] {
        openStore();
        readyAgain();
    };
    game_.popups.confirm(scope(), updateMessage(update), accept, [this] { goGetImage(); });
}

void MessengerLoginPage::goGetImage() {
    warnOfLowStorage([this] {
        downLoadImage(game_, scope(),
                      {.images = gameArt(check()),
                       .action = [this] { artIsThere(); },
                       .showBg = false,
                       .askDownload = true,
                       .cancel_action = [this] { readyAgain(); }});
    });
}

void MessengerLoginPage::artIsThere() {
    if (!game_.bridge.present()) {
        enterGame();
        return;
    }
    // With a bridge, this second login must succeed before the game opens. A failure returns the
    // player to the start button.
    game_.bridge.zellLogin(scope(), [this](const BridgeEvent& event) {
        if (event.succeeded()) {
            enterGame();
        } else {
            readyAgain();
        }
    });
}

}  // namespace brimhold::login
