/*
 * Settles the language from the device, gets the language pack for it, and then resets the network
 * and session state and opens the login. `create` has to set the language first, because `enter`
 * loads or downloads the pack by what `texts` holds. A pack that loads leads straight to
 * `goToLogin`. Otherwise a progress bar is drawn and `downloadScript` runs, which ends either in
 * `goToLogin` or in a retry popup that starts it again.
 */
#include "login/startup/language_page.h"

#include "core/log.h"
#include "core/numbers.h"
#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "shell/bridge/bridge.h"
#include "shell/language/texts.h"
#include "shell/local_data.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/routes/login.h"
#include "shell/shell.h"

namespace brimhold::login {
namespace {

constexpr std::string_view kLanguageFile = "client_language.dat";

constexpr float kBarSqueeze = 0.81F;
constexpr float kPressedAlpha = 0.6F;
constexpr Point kCaptionOffset{0, -30};
constexpr Point kRetryButtonOffset{0, 100};
const TextOptions kSmallPrint{.size = 15, .bold = true, .outline = 1, .systemFont = true};

// The regional forms of Chinese characters that the default font is to use.
std::string_view letterForms(Language language) {
    if (language == Language::Japanese) {
        return "ja";
    }
    return language == Language::Chinese ? "zh" : "ko";
}

}  // namespace

LanguagePage::LanguagePage(Game& game)
    : Page(game), pack_(game.folder.documents(), game.settings.resource_dir) {}

void LanguagePage::create() {
    const std::string deviceLanguage = game_.bridge.getLanguage().value_or(game_.device.language());
    // The wipe runs before `enter` looks for a pack, so that nothing stored for the former
    // language is there to be loaded.
    wipeAfterChange(deviceLanguage);
    game_.texts.setLanguage(languageOfDevice(deviceLanguage));
    chooseFonts();
}

void LanguagePage::enter() {
    pack_.removeIfOfAnotherBuild();
    if (pack_.setPack(game_.texts)) {
        goToLogin();
    } else {
        addProgress();
        downloadScript();
    }
}

// Texts, art and game tables are stored in one language, so a change makes them useless.
void LanguagePage::wipeAfterChange(const std::string& deviceLanguage) {
    const std::filesystem::path file = game_.folder.documents() / kLanguageFile;
    // When nothing can be read, "" is compared, which differs from any language named, so a first
    // start wipes as well.
    if (files::read(file).value_or("") != deviceLanguage) {
        files::wipe(game_.folder.documents());
        files::wipe(game_.folder.temporary());
        // Written last, since the file lies in the documents folder that was just wiped. Written
        // earlier it would be lost, and each start would wipe again.
        files::write(file, deviceLanguage);
    }
}

void LanguagePage::chooseFonts() {
    const Language language = game_.texts.language();
    game_.engine.fonts.setLanguage(letterForms(language));
    const auto use = [this](const char* regular, const char* bold) {
        game_.resources.defFont = regular;
        game_.resources.boldFont = bold;
    };
    // Japanese is asked for first and so keeps its own fonts even in the China edition. Chinese in
    // another edition gets the Korean pair.
    if (!game_.build.emulCheck && language == Language::Japanese) {
        use("migmix-1p-regular", "migmix-1p-bold");
    } else if (!game_.build.emulCheck && !game_.build.isChinaEdition()) {
        use("Korean_Regular", "Korean_SemiBold");
    } else {
        use("", "");
    }
}

void LanguagePage::addProgress() {
    const Canvas progress = canvas().group(game_.screen.center(), "progress");
    bar_ = progress.image("images/layer/bar_hp_achievement.png");
    bar_->xScale = kBarSqueeze;
    bar_->wipe = {.kind = Wipe::Kind::Linear, .progress = 0};
    progress.image("images/layer/bar_loading_frame.png");
    percent_ = progress.text("0/0", {}, kSmallPrint);
    progress.text("downloading initial data", kCaptionOffset, kSmallPrint);
}

void LanguagePage::downloadScript() {
    const std::string url =
        LanguagePack::address(game_.settings.content_server_url, game_.texts.language());
    const auto onDone = [this, url](const HttpResponse& response) {
        // A download that went well can still end in the retry, when `setPack` does not take the
        // file. The warning then shows a status that looks like success.
        if (response.ok() && pack_.setPack(game_.texts)) {
            showProgress({.received = 1, .total = 1});
            goToLogin();
        } else {
            log::warn("no language pack from {}: status {} {}", url, response.status,
                      response.error);
            offerRetry(response.unstored ? "The disk is full.\nRETRY?" : "RETRY?");
        }
    };
    game_.http.download(scope(), pack_.filepath(),
                        {.url = url,
                         .onProgress = [this](const HttpProgress& at) { showProgress(at); },
                         .onDone = onDone});
}

void LanguagePage::showProgress(const HttpProgress& progress) {
    // Without a share, bar and text stay as they were, such as "0/0" at the start. A share of
    // 0.256 wipes the bar to 0.256 and shows "26%".
    if (const auto share = progress.share()) {
        bar_->wipe.progress = static_cast<float>(*share);
        percent_->setText(std::to_string(roundToInt(*share * 100)) + "%");
    }
}

void LanguagePage::offerRetry(const std::string& question) {
    const Canvas popup = canvas().group(game_.screen.center(), "retry");
    popup.image("images/layer/popup_castle_create.png");
    popup.text(question, {}, {.size = 20, .bold = true, .fixedAlign = true, .systemFont = true});
    const auto button = popup.image("images/button/button_127x87_green.png", kRetryButtonOffset);
    popup.text("OK", kRetryButtonOffset, {.size = 18, .bold = true, .systemFont = true});
    // A button without a click, since the player's sound setting has not been read yet.
    button->onTouch([this, popup, button](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(*button);
        }
        button->alpha = touch.focusedOn(*button) && !touch.over() ? kPressedAlpha : 1;
        // Only a touch that began on the button holds its focus, so a finger that merely ends here
        // starts nothing.
        if (touch.ended() && touch.focusedOn(*button)) {
            // The popup goes before the new attempt, as another failure draws a new one. The
            // progress bar stays and is used again.
            popup->remove();
            downloadScript();
        }
        return true;
    });
}

void LanguagePage::goToLogin() {
    // Everything the login builds on is reset before the move, so that nothing of an earlier
    // session reaches the next page.
    game_.net.reset();
    game_.session = {};
    game_.localData.renew();
    game_.shell.restart();
    game_.navigation.movePage(route::LoginZell{}, fade(300));
}

}  // namespace brimhold::login
