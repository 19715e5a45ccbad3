/*
 * Fits the messenger edition's login to the China platform by overriding single steps of it. The
 * market decides the sign-in: from `kChinaToken` upward the player gets a button to press, below
 * it the platform login starts by itself. For `kChinaToken` alone the platform answers with a
 * token, which `tokenLogin` trades for a user before the common flow goes on.
 */
#include "login/title/china_login_page.h"

#include "engine/device/device.h"
#include "login/title/notice_board.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/popups.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

namespace words = text::login;

}  // namespace

// An empty `marketVer` is replaced by "Simulator" in what the base class receives.
ChinaLoginPage::ChinaLoginPage(Game& game)
    : MessengerLoginPage(game, game.build.marketVer.empty() ? "Simulator" : game.build.marketVer) {}

std::string ChinaLoginPage::deviceId() const {
    return game_.device.id();
}

Words ChinaLoginPage::guestWarning() const {
    return words::kGuestAnyway;
}

void ChinaLoginPage::notSignedIn() {
    if (game_.build.market >= market::kChinaToken) {
        showLoginButton();
    } else {
        platformLogin();
    }
}

Handle<Node> ChinaLoginPage::makeLoginButton(Point position) {
    const Canvas button = canvas().group(position);
    button.image("images/button/button_157x43_green.png");
    button.text(words::kSignIn, {}, {.size = 25, .bold = true, .fill = Color{0.9, 0.9, 0.9}});
    return button;
}

void ChinaLoginPage::loginAnswered(const BridgeEvent& event) {
    if (game_.build.market != market::kChinaToken) {
        afterPlatformLogin(event);
    } else if (event.succeeded() && event.PPToken) {
        tokenLogin(*event.PPToken);
    } else {
        game_.loadingOverlay.hide();
        game_.popups.fatal(words::kStartAgain);
    }
}

void ChinaLoginPage::tokenLogin(const std::string& token) {
    const auto answered = [this](const TokenLoginReply& reply) {
        if (!reply.signedIn()) {
            game_.popups.fatal(words::kStartAgain);
            return;
        }
        game_.bridge.setUID(*reply.userid);
        // The server's reply is dressed as a successful platform event, so that the token sign-in
        // joins the same path as the other markets. "N/A" fills the hashed id, for which nothing
        // is taken from the reply.
        afterPlatformLogin(
            {.state = BridgeEvent::kSuccess,
             .myInfo = PlatformUser{
                 .user_id = *reply.userid, .nickname = *reply.username, .hashed_user_id = "N/A"}});
    };
    api::getPPLogin(game_, scope(), token,
                    {answered, {.wayOn = [this] { game_.popups.fatal(words::kStartAgain); }}});
}

void ChinaLoginPage::artIsThere() {
    // A text notice leads back to the start button. Shown at every press, it would bar the way.
    if (std::exchange(noticesRead_, true)) {
        enterGame();
        return;
    }
    const Action read = [this, hasText = !check().notiText.empty()] {
        // After a text notice the next press finds `noticesRead_` set and enters the game. Without
        // text there is no stop at the button.
        if (hasText) {
            readyAgain();
        } else {
            enterGame();
        }
    };
    view()->add<NoticeBoard>(game_, check().notiImg, check().notiText, read)->checkNext();
}

}  // namespace brimhold::login
