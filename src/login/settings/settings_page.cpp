/*
 * Builds the settings window and applies the changes the player makes in it. Each toggle reads its
 * state from game_.env.gameSetting through a function, so a change becomes visible by writing the
 * setting and then calling showToggles. Music, sound and notifications change locally and are
 * stored by saveAndShow, while the message and picture toggles go through the server first. The
 * ways out of the account ask a question and end in leaveAccount.
 */
#include "login/settings/settings_page.h"

#include <fmt/core.h>

#include "common/flows/account_link.h"
#include "common/flows/platform_window.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "login/api.h"
#include "shell/bridge/bridge.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/game_setting.h"

namespace brimhold::login {
namespace {

namespace words = text::game_setting;

// From the middle of the window.
constexpr Point kIdLine{0, -142};
constexpr Point kVersionLine{0, -118};
constexpr float kToggleRow = -32;
constexpr float kTogglePitch = 160;
constexpr Point kToggleLabelOffset{0, -42};
constexpr Point kServerButton{230, -180};
constexpr float kHiddenToggleRow = 14;
// Left to right, then top to bottom; addButtons picks from these by index.
constexpr std::array<Point, 4> kButtonPlaces{{{-80, 52}, {80, 52}, {-80, 112}, {80, 112}}};
constexpr Point kOkButton{0, 184};

}  // namespace

void SettingsPage::create() {
    canvas().dim(0.5);
    window_ = canvas().group(game_.screen.center());
    window_.image("images/layer/win_setting.png");
    addToggles();
    addButtons();
    addIdentity();
}

void SettingsPage::enter() {
    game_.engine.input.setEditor(nullptr);
}

// Puts two buttons in the same place, of which showToggles leaves one visible. Each shows the
// present state and asks for the opposite one: the "on" face calls switchTo(false). An empty label
// adds no text.
Canvas SettingsPage::addToggle(const std::string& name, Point position, const Words& label,
                               std::function<bool()> isOn, std::function<void(bool)> switchTo) {
    const Canvas toggle = window_.group(position, name);
    if (!label.empty()) {
        toggle.text(label, kToggleLabelOffset, {.size = 22, .bold = true, .fill = palette::kCream});
    }
    // The click handler outlives this call, so it copies switchTo and next; face itself is used
    // only here and can work by reference.
    const auto face = [&](const std::string& state, bool next) {
        return toggle.imageButton("images/button/button_" + state + "_setting.png", {},
                                  [=] { switchTo(next); }, {.name = name + "_" + state});
    };
    toggles_.push_back({std::move(isOn), face("on", false), face("off", true)});
    return toggle;
}

void SettingsPage::addToggles() {
    // This refers to the settings in game_.env and is no copy: the isOn functions below read
    // through it long after this method has returned.
    GameSetting& setting = game_.env.gameSetting;
    const bool android = game_.device.platformName() == "Android";
    // Android has three columns, at -160, 0 and 160. Elsewhere the two visible ones sit at -80 and
    // 80, and place(2) gives 240, where the toggles are hidden.
    const float left = android ? -kTogglePitch : -kTogglePitch / 2;
    const auto place = [left](int column) {
        return Point{left + static_cast<float>(column) * kTogglePitch, kToggleRow};
    };

    addToggle(
        "music", place(0), words::kMusic, [&] { return setting.bgm; },
        [this](bool on) { switchMusic(on); });
    addToggle(
        "sound", place(1), words::kSound, [&] { return setting.sound; },
        [this](bool on) {
            game_.env.gameSetting.sound = on;
            saveAndShow();
        });
    const Canvas notifications = addToggle(
        "notifications", place(2), words::kNotifications, [&] { return setting.alarm; },
        [this](bool on) { switchNotifications(on); });
    notifications->visible = android;

    // These two belong to the messenger edition.
    const Canvas messages = addToggle(
        "messages", {place(1).x, kHiddenToggleRow}, {}, [&] { return !setting.blockState; },
        [this](bool allow) { allowMessages(allow); });
    messages->visible = false;
    const Canvas picture = addToggle(
        "picture", place(2), {}, [&] { return setting.privateState; },
        [this](bool on) { api::setPrivateState(game_, scope(), on, [this] { showToggles(); }); });
    picture->visible = false;
    showToggles();
}

void SettingsPage::addButtons() {
    const Point* place = kButtonPlaces.begin();
    const auto add = [&](const char* name, Point at, TextId label, Action action) {
        window_.labelledButton({.face = "button_139x50_brown", .text = label, .size = 20}, at,
                               std::move(action), {.name = name});
    };
    const bool guest = game_.session.isGuest;
    add("platform", place[0], words::kPlatform, [this] { openPlatform(); });
    if (!guest) {
        add("logout", place[1], words::kLogout, [this] { askToLogOut(); });
    }
    add("notice", place[2], words::kNotice,
        [this] { openPlatformWindow(game_, &Bridge::showOmbrelForce); });
    // A guest has no logout button, so the terms move up into its place and the fourth place stays
    // empty.
    add("terms", place[guest ? 1 : 3], words::kTerms,
        [this] { openPlatformWindow(game_, &Bridge::showTermUI); });
    window_.imageButton("images/button/button_ok.png", kOkButton,
                        [this] { game_.navigation.hideOver(); },
                        {.sound = Click::Out, .name = "close_button"});

    // There is one game server for now.
    const auto server = window_.imageButton("images/button/button_server.png", kServerButton,
                                            [this] { askToChangeServer(); });
    server->visible = false;
}

void SettingsPage::addIdentity() {
    const Texts& texts = game_.texts;
    const std::string id = game_.data.player->p_user_id;
    std::string line = texts(words::kMemberId) + id;
    // Guests and builds with emulCheck get the id in quotes; the guest label wins when both apply.
    if (game_.session.isGuest || game_.build.emulCheck) {
        line =
            texts(game_.session.isGuest ? words::kGuestId : words::kSimulatorId) + '"' + id + '"';
    }
    const auto idLine = window_.text(line, kIdLine, {.size = 17, .name = "user_id"});
    idLine->visible = game_.build.isPlatformMarket();
    window_.button(idLine, [this, id] {
        // The notice appears only when the bridge reports that the copy was made.
        if (game_.bridge.copyToClip(id)) {
            game_.popups.notice(words::kCopied);
        }
    });
    window_.text(
        fmt::format("{}{}   [{}]", texts(words::kVersion), game_.build.marketVer, kBuildVer),
        kVersionLine, {.size = 17, .bold = true, .fill = palette::kMuted});
}

// isOn is asked anew on each call, so the setting must have its new value before this runs.
void SettingsPage::showToggles() {
    for (const Toggle& toggle : toggles_) {
        toggle.on->visible = toggle.isOn();
        toggle.off->visible = !toggle.isOn();
    }
}

void SettingsPage::saveAndShow() {
    saveGameSetting(game_.data.ownFiles(), game_.env.gameSetting);
    showToggles();
}

void SettingsPage::switchMusic(bool on) {
    // Stopping does nothing while music is off, so it is on for that in either case.
    game_.env.gameSetting.bgm = true;
    game_.sound.bgmStop();
    // The real value has to be back before saveAndShow, or switching the music off would be stored
    // as on.
    game_.env.gameSetting.bgm = on;
    if (on) {
        game_.sound.bgm(Bgm::Main);
    }
    saveAndShow();
}

void SettingsPage::switchNotifications(bool on) {
    game_.env.gameSetting.alarm = on;
    if (!on) {
        game_.reminders.withdraw();
    }
    // No callback is passed, so the toggle and the saved setting change without waiting for the
    // server, unlike the two settings that need its agreement.
    api::setArlamPush(game_, scope(), on);
    saveAndShow();
}

// The toggle speaks of allowing and the setting of blocking, so the value is negated on its way to
// the server: allow = true sends false. While message_blocked is set, allowing only shows a notice
// and sends nothing.
void SettingsPage::allowMessages(bool allow) {
    if (allow && game_.session.ruvozInfo.myInfo.message_blocked) {
        game_.popups.notice(words::kBlockedInMessenger);
    } else {
        api::setBlockState(game_, scope(), !allow, [this] { showToggles(); });
    }
}

void SettingsPage::openPlatform() {
    if (game_.session.isGuest) {
        offerAccountLink(game_);
    } else {
        openCommunity(game_);
    }
}

// Without a bridge there is no platform logout to wait for, so the game leaves at once. With one,
// the overlay stays up until the answer and is hidden first in both outcomes, before the account
// is left or the fatal popup appears.
void SettingsPage::askToLogOut() {
    game_.popups.confirm(scope(), words::kAskLogout, [this] {
        if (!game_.bridge.present()) {
            leaveAccount();
            return;
        }
        game_.loadingOverlay.show();
        game_.bridge.logout(scope(), [this](const BridgeEvent& event) {
            game_.loadingOverlay.hide();
            if (event.succeeded()) {
                leaveAccount();
            } else {
                // Nobody knows in which state the platform's account is now.
                game_.popups.fatal(words::kLogoutArr);
            }
        });
    });
}

void SettingsPage::askToChangeServer() {
    game_.popups.confirm(scope(), words::kAskServerChange, [this] {
        if (game_.bridge.present()) {
            // Unlike in askToLogOut, the result makes no difference: any answer leads to the login
            // page.
            game_.bridge.resetAU(scope(), [this](const BridgeEvent&) { leaveAccount(); });
        } else {
            leaveAccount();
        }
    });
}

void SettingsPage::leaveAccount() {
    game_.lifecycle.leaveFor(route::LoginZell{});
}

}  // namespace brimhold::login
