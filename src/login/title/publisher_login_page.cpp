/*
 * Readies everything before the start button: the platform is started, then versions are checked
 * and art is downloaded, and readyAgain() hands over to the player. The start tap signs in through
 * the bridge and enters the game. A guest identity is put in the session on entering, which is all
 * that a game without a bridge has to go by. A failed sign-in also ends in readyAgain(), so the
 * player can try again.
 */
#include "login/title/publisher_login_page.h"

#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "engine/device/device.h"
#include "login/device_ids.h"
#include "shell/bridge/bridge.h"
#include "shell/language/language_pack.h"
#include "shell/language/texts.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/resources.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

constexpr Millis kPlatformRetryPause = 3000;
constexpr std::string_view kStorePage = "/b?i=brimhold&g=brimhold&gc=1";

// Only the user id comes from the device; the other fields are the same for each guest.
PlatformUser guestIdentity(const Device& device) {
    return {.user_id = guestUserId(device.id()),
            .uid = "1234",
            .nickname = "guest",
            .profile_image_url = "0"};
}

}  // namespace

PublisherLoginPage::PublisherLoginPage(Game& game)
    : LoginPage(game, {.suffix = game.texts.suffix(),
                       .version = game.build.marketVer,
                       .fadesToIntro = true,
                       .gameServices = true}) {}

void PublisherLoginPage::enter() {
    LoginPage::enter();
    game_.session.setMyPlatformInfo(guestIdentity(game_.device));
    if (game_.bridge.present()) {
        startPlatform();
    } else {
        imageCheck();
    }
}

void PublisherLoginPage::startPlatform() {
    // Only a build with gameReal set talks to the live platform.
    const auto server = game_.build.gameReal ? PlatformServer::Live : PlatformServer::Test;
    game_.loadingOverlay.show();
    game_.bridge.showActiveUser(scope(), server, [this](const BridgeEvent& event) {
        game_.loadingOverlay.hide();
        if (event.succeeded()) {
            imageCheck();
        } else {
            // Tries again 3000 ms after each failure, with no limit, since the version check
            // cannot begin until the platform has started. The overlay is down during the pause.
            scope().after(kPlatformRetryPause, [this] { startPlatform(); });
        }
    });
}

void PublisherLoginPage::versionCheck() {
    const std::optional<Update> update = publisherUpdate(check(), game_.build.market);
    if (update) {
        // The newer client will need a newer pack.
        LanguagePack(game_.folder.documents(), game_.settings.resource_dir).removeLanguage();
    }
    if (update && update->isAnnounced()) {
        offerUpdate(*update);
    } else {
        goGetImage();
    }
}

// A forced update cannot be passed: accepting opens the store and asks again, declining quits the
// game. With any other update, accepting opens the store and gives the start button back, while
// declining goes on to the art.
void PublisherLoginPage::offerUpdate(const Update& update) {
    const bool forced = update.level == Update::Level::Forced;
    const Action accept = [this, update, forced] {
        game_.device.openUrl(game_.settings.link_server_url + std::string(kStorePage));
        if (forced) {
            offerUpdate(update);
        } else {
            readyAgain();
        }
    };
    const Action decline = [this, forced] {
        if (forced) {
            game_.lifecycle.exitApp();
        } else {
            goGetImage();
        }
    };
    game_.popups.confirm(scope(), updateMessage(update), accept, decline);
}

void PublisherLoginPage::goGetImage() {
    // Emptied first, so that names from an earlier check do not linger beside those of the present
    // list.
    game_.resources.localized_ui.clear();
    for (const ArtFile& file : interfaceArt(check())) {
        game_.resources.localized_ui.insert(file.name);
    }
    warnOfLowStorage([this] { downloadArt(); });
}

void PublisherLoginPage::downloadArt() {
    // The list is built anew on each call because the download takes it over, and askToQuit() may
    // call this method again.
    std::vector<ArtFile> art = gameArt(check());
    std::ranges::move(interfaceArt(check()), std::back_inserter(art));
    downLoadImage(game_, scope(),
                  {.images = std::move(art),
                   .action = [this] { readyAgain(); },
                   .showBg = false,
                   .askDownload = true,
                   .cancel_action = [this] { askToQuit(); }});
}

void PublisherLoginPage::askToQuit() {
    // Declining to quit restarts the download, so the player cannot reach the start button by
    // cancelling it.
    game_.popups.confirm(
        scope(), text::login::kQuitWithoutArt, [this] { game_.lifecycle.exitApp(); },
        [this] { downloadArt(); });
}

void PublisherLoginPage::startTapped() {
    if (!game_.bridge.present()) {
        // The session still holds the guest identity that enter() gave it.
        enterGame();
        return;
    }
    game_.loadingOverlay.show();
    game_.bridge.zellLogin(scope(), [this](const BridgeEvent& event) {
        game_.loadingOverlay.hide();
        if (!event.succeeded()) {
            readyAgain();
            return;
        }
        // Must come before the next line, which reads the guest flag back from the session's
        // platform info.
        game_.session.storePlatformInfo(event);
        game_.session.isGuest = game_.session.ruvozInfo.myInfo.isGuest;
        enterGame();
    });
}

// Gives the device's own id, not the guest's user id that is derived from it.
DeviceIds PublisherLoginPage::deviceIds() const {
    return {game_.device.id(), game_.session.ruvozInfo.myInfo.pushToken};
}

}  // namespace brimhold::login
