/*
 * Carries the player from the title screen to the home page. `create` resets the session, picks
 * server 1 and builds the title, whose buttons call back into this class. `imageCheck` keeps the
 * server's reply in `check_` and goes on to `versionCheck`. `enterGame` sends the login request,
 * `routeReply` branches on the answer, and a returning player passes through `welcomeBack` and
 * `loadPlayer`. `entering_` bars a second request until `readyAgain` clears it.
 */
#include "login/title/login_page.h"

#include <fmt/core.h>

#include "common/flows/player_load.h"
#include "core/settings.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/bridge/bridge.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/remote_images.h"
#include "shell/popups/modal.h"
#include "shell/routes/home.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

namespace words = text::login;

constexpr Millis kWelcomeTime = 1500;
constexpr Millis kHomeFadeTime = 300;
// Keeps a server that turns the check away without a message from being asked in every frame.
constexpr Millis kCheckPause = 1000;
// 31,457,280 bytes. Less than this brings a warning.
constexpr std::int64_t kLowStorage = 30 * 1024 * 1024;

constexpr Point kBlockedMessage{0, -74};
constexpr float kBlockedMessageHeight = 96;
constexpr Point kBlockedAccount{0, -10};
constexpr Point kBlockedHelp{0, 18};
constexpr float kBlockedWidth = 470;
constexpr float kBlockedButtonInset = 62;

}  // namespace

void enterHome(Game& game, Scope& scope, Millis fadeTime) {
    const auto goHome = [&game, fadeTime] {
        game.navigation.movePage(route::Base{}, fade(fadeTime));
    };
    if (game.bridge.present()) {
        // Home waits for the bridge to answer but opens whatever the answer is, so a failed
        // sign-in does not keep the player out.
        game.bridge.pgsLogin(scope, [goHome](const BridgeEvent&) { goHome(); });
    } else {
        goHome();
    }
}

void LoginPage::create() {
    game_.env = {.cdnUrl = game_.settings.content_server_url,
                 .gameSetting = loadGameSetting(game_.data.ownFiles())};
    game_.session = {};
    // Has to follow the reset of the session above, which would otherwise wipe out the server's
    // address and number.
    selectServer(1);
    title_ = view()->add<TitleScreen>(game_,
                                      TitleOptions{.suffix = edition_.suffix,
                                                   .version = edition_.version,
                                                   .onStart = [this] { startTapped(); },
                                                   .onGuest = [this] { guestTapped(); },
                                                   .onServer = [this](int n) { selectServer(n); }});
}

void LoginPage::enter() {
    title_->animate();
}

void LoginPage::exit() {
    // The page can be left while the overlay is up, and it must not stay over the next one.
    game_.loadingOverlay.hide();
    game_.remoteImages.cancel();
}

void LoginPage::selectServer(int number) {
    const Settings& settings = game_.settings;
    const std::string& live = number == 1 ? settings.game_server_url : settings.game_server_2_url;
    // On the development server both numbers lead to the same address. Only the number kept in the
    // session and the data differs.
    const bool developing = !game_.build.gameReal && hasDevelopmentServer();
    game_.session.gameDomain = developing ? settings.dev_server_url : live;
    game_.session.gameServerIdx = number;
    game_.data.selectServer(number);
}

void LoginPage::imageCheck() {
    const Action again = [this] { imageCheck(); };
    const auto answered = [this](const ImageCheckReply& reply) {
        check_ = reply;
        versionCheck();
    };
    // Both ways of failing ask again: `wayOn` after a pause of one second, `onFail` once the
    // player has seen the notice.
    api::getImageCheck(
        game_, scope(),
        {answered,
         {.wayOn = [this, again] { scope().after(kCheckPause, again); },
          .onFail = [this, again] { game_.popups.notice(scope(), words::kCheckFailed, again); }}});
}

void LoginPage::warnOfLowStorage(const Action& then) {
    // When the bridge knows no figure, the limit itself is taken, which passes the test below, so
    // an unknown space brings no warning.
    const std::int64_t space = game_.bridge.getStorageSpace().value_or(kLowStorage);
    if (space >= kLowStorage) {
        then();
        return;
    }
    const std::string amount = numberFormat(static_cast<double>(space));
    // `then` is handed on here too, so low storage only warns and does not stop the login.
    game_.popups.notice(scope(), game_.texts(words::kLowStorage) + amount + "Btye)", then);
}

std::string LoginPage::updateMessage(const Update& update) const {
    const bool forced = update.level == Update::Level::Forced;
    const Texts& texts = game_.texts;
    // The last two lines each hold a label, a version and a build, the latter two in the form
    // `1.2.0   [34]`.
    return fmt::format("{}\n{}\n\n{}{}   [{}]\n{}{}   [{}]",
                       texts(forced ? words::kUpdateNeeded : words::kUpdateOffered),
                       texts(forced ? words::kUpdateToPlay : words::kUpdateNow),
                       texts(words::kThisVersion), edition_.version, kBuildVer,
                       texts(words::kNewestVersion), update.version, update.build);
}

void LoginPage::enterGame() {
    // Tests and sets the flag in one step, so a second press during a request does nothing. Each
    // outcome that stays on this page must come to `readyAgain`, or the start button would be
    // dead.
    if (std::exchange(entering_, true)) {
        return;
    }
    const Action again = [this] { readyAgain(); };
    api::login(game_, scope(), deviceIds(),
               {[this](const LoginReply& reply) { routeReply(reply); },
                {.wayOn = again, .onFail = [this, again] {
                     game_.popups.notice(scope(), words::kLoginFailed, again);
                 }}});
    // Reached only by a press that sent a request, so ignored presses make no sound.
    game_.sound.ePlay("Corvin_magicsquare");
}

void LoginPage::readyAgain() {
    entering_ = false;
    title_->showStartButton();
}

void LoginPage::routeReply(const LoginReply& reply) {
    switch (reply.type) {
        case LoginReply::Type::NewPlayer:
            if (edition_.fadesToIntro) {
                game_.navigation.movePage(route::IntroClip{}, fade(200));
            } else {
                game_.navigation.gotoS(route::IntroClip{});
            }
            break;
        case LoginReply::Type::Message:
            game_.popups.notice(scope(), reply.msg, [this] {
                // After a message the start button comes back without the guest button beside it.
                title_->removeGuestButton();
                readyAgain();
            });
            break;
        case LoginReply::Type::Blocked:
            showBlockedAccount(reply);
            break;
        // Any type not named above is treated as a returning player.
        default:
            welcomeBack(reply);
    }
}

void LoginPage::showBlockedAccount(const LoginReply& reply) {
    // Closing the panel calls `readyAgain`, so the player can try again, perhaps after choosing
    // another server.
    const auto panel = view()->add<Modal>(game_, ModalOptions{.frame = "images/layer/win_popup.png",
                                                              .onClose = [this] { readyAgain(); },
                                                              .name = "blocked_account"});
    const Canvas window = panel->window();
    const auto line = [&](const Words& words, Point at, float size) {
        return window.text(
            words, at, {.size = size, .bold = true, .width = kBlockedWidth, .fixedAlign = true});
    };
    // The message comes from the server and may be long. The limit keeps it clear of the account
    // line below.
    limitHeight(*line(reply.msg, kBlockedMessage, 23), kBlockedMessageHeight);
    line(game_.texts(words::kBlockedId) + reply.user_id, kBlockedAccount, 18);
    line(words::kBlockedHelp, kBlockedHelp, 18);
    window.imageButton("images/button/button_ok" + edition_.suffix + ".png",
                       {0, panel->frameBox().bottom - kBlockedButtonInset}, panel->soleCloser(),
                       {.name = "button_ok"});
}

void LoginPage::welcomeBack(const LoginReply& reply) {
    // Holds its own copy of the reply, because it may run long after the callback that received
    // the reply has returned.
    const Action goOn = [this, reply] {
        api::setLoginData(game_, reply);
        loadPlayer();
    };
    // A converted account waits for its notice to be closed, `emulCheck` goes on at once, and
    // otherwise the overlay stands for 1500 ms first.
    if (reply.converted) {
        game_.popups.notice(scope(), words::kConverted, goOn);
    } else if (game_.build.emulCheck) {
        goOn();
    } else {
        game_.loadingOverlay.show();
        scope().after(kWelcomeTime, [this, goOn] {
            game_.loadingOverlay.hide();
            goOn();
        });
    }
}

void LoginPage::loadPlayer() {
    const Action loaded = [this] {
        if (edition_.gameServices) {
            enterHome(game_, scope(), kHomeFadeTime);
        } else {
            game_.navigation.movePage(route::Base{}, fade(kHomeFadeTime));
        }
    };
    // `entering_` is still set while the data loads. A failure clears it through `readyAgain` and
    // brings the start button back.
    dataInit(game_, scope(), loaded, [this] { readyAgain(); });
}

}  // namespace brimhold::login
