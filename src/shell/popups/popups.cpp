/*
 * Runs two popups that can be open side by side: the standard one and the offer to quit. The
 * public forms of the standard popup lead to open(), which clears away the one before it, builds
 * the dialog and records in onDismiss_ what a dismissal runs. Both a standard popup's button and
 * dismiss() remove the dialog before they act, so an action finds the place free. While a fatal
 * popup is open, open() refuses and gives an empty handle. The offer to quit has its own handle
 * and stays when standard popups come and go.
 */
#include "shell/popups/popups.h"

#include <fmt/core.h>
#include <algorithm>

#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/bridge/bridge.h"
#include "shell/language/texts.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr float kTextWidth = 480;
constexpr float kTextSize = 20;
constexpr float kTallestText = 420;
// Smaller than its picture, which would dwarf a message of one line.
constexpr Size kSmallestWindow{536, 190};
constexpr float kMarginAboveText = 36;
// From the window's lower edge.
constexpr float kButtonRowHeight = 96;
constexpr float kButtonsAboveEdge = 48;
constexpr float kButtonPitch = 180;
constexpr float kExitButtonPitch = 160;

// A chain of popups that each open the next one when they are dismissed is cut off here.
constexpr int kMostDismissals = 8;

// A popup's dim, window and text, around the middle of the screen.
struct Dialog {
    Canvas popup;
    Canvas buttons;  // Its origin is the middle of the row.
};

Dialog addDialog(Game& game, std::string name, const Words& words, TextOptions style) {
    game.engine.input.setEditor(nullptr);
    const Canvas popup = game.layers.rootPopupLayer.group(game.screen.center(), std::move(name));
    popup.dim();
    const auto window = addWindowFrame(popup, "images/layer/win_popup.png");

    style.fill = kWhite;
    style.bold = true;
    style.width = kTextWidth;
    style.fixedAlign = true;
    style.name = "message";
    // The text's room starts 36 below the upper edge and ends 96 above the lower one, so its
    // middle is at (36 - 96) / 2 = -30 whatever the window's height.
    const auto message = popup.text(words, {0, (kMarginAboveText - kButtonRowHeight) / 2}, style);
    limitHeight(*message, kTallestText);
    // A message 24 high needs 156 and gets the smallest window of 190; one 100 high gets 232.
    const float needed = kMarginAboveText + message->height() + kButtonRowHeight;
    window->setWidth(kSmallestWindow.width);
    window->setHeight(std::max(kSmallestWindow.height, needed));
    return {popup, popup.group({0, window->height() / 2 - kButtonsAboveEdge})};
}

// Closes the dialog, and then does `action`.
Action choice(const Dialog& dialog, Action action) {
    return [popup = dialog.popup, action = std::move(action)] {
        // A button and Enter can hold separate copies of this. The first to run removes the popup,
        // and the other then finds the handle empty and does nothing.
        if (popup) {
            popup.game().sound.ePlay("Menu_o");
            popup->remove();
            if (action) {
                action();
            }
        }
    };
}

// `word` is "ok" or "cancel". These buttons click when they are released.
void addChoice(const Dialog& dialog, std::string_view word, float x, Action action) {
    Game& game = dialog.popup.game();
    const std::string name = fmt::format("button_{}", word);
    const std::string path = fmt::format("images/button/{}{}.png", name, game.texts.suffix());
    const auto face = dialog.buttons.image(path, {x, 0}, {.name = name});
    face->onTouch([face, choose = choice(dialog, std::move(action))](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(*face);
        }
        // A finger that slid here, or was down before the popup opened, has not chosen.
        if (touch.ended() && touch.focusedOn(*face) &&
            face->contentBounds().contains(touch.position)) {
            choose();
        }
        return true;
    });
}

// An empty action must stay empty: open() tests it to fall back on cancelAction, and a guarded
// nothing would count as an action.
Action guarded(Scope& scope, Action action) {
    return action ? Action(scope.guard(std::move(action))) : Action();
}

}  // namespace

void Popups::notice(const Words& msg) {
    if (!msg.empty()) {
        open({.msg = msg, .type = ConfirmOptions::Type::Normal});
    }
}

void Popups::notice(Scope& scope, const Words& msg, Action then) {
    if (msg.empty()) {
        if (then) {
            then();
        }
        return;
    }
    confirmCheck(scope,
                 {.msg = msg, .type = ConfirmOptions::Type::Normal, .action = std::move(then)});
}

void Popups::confirm(Scope& scope, const Words& msg, Action ok, Action cancel) {
    confirmCheck(scope, {.msg = msg, .action = std::move(ok), .cancelAction = std::move(cancel)});
}

void Popups::fatal(const Words& msg) {
    // Goes straight to open(), so that the end of some scope cannot keep the exit from running.
    const auto popup = open({.msg = msg, .type = ConfirmOptions::Type::Normal, .action = [this] {
                                 game_.lifecycle.exitApp();
                             }});
    // When a fatal popup is already open this one gets no handle, and the first stays recorded.
    if (popup) {
        fatalPopup_ = popup;
    }
}

Handle<Group> Popups::confirmCheck(Scope& scope, ConfirmOptions options) {
    options.action = guarded(scope, std::move(options.action));
    options.cancelAction = guarded(scope, std::move(options.cancelAction));
    return open(options);
}

Handle<Group> Popups::open(const ConfirmOptions& options) {
    // Comes first, because the actions it runs may open popups and set onDismiss_ themselves.
    if (!makeRoom()) {
        return {};
    }
    const Dialog dialog =
        addDialog(game_, "confirm_popup", options.msg, {.size = kTextSize, .font = options.font});
    if (options.type == ConfirmOptions::Type::Normal) {
        const Action action = options.action ? options.action : options.cancelAction;
        addChoice(dialog, "ok", 0, action);
        game_.engine.input.claimEnter(*dialog.popup, [this, choose = choice(dialog, action)] {
            // Keeps Enter from answering this popup while the offer to quit or the loading overlay
            // is shown.
            if (!exitPopup_ && !game_.loadingOverlay.isShown()) {
                choose();
            }
        });
        onDismiss_ = options.action;
    } else {
        addChoice(dialog, "ok", -kButtonPitch / 2, options.action);
        addChoice(dialog, "cancel", kButtonPitch / 2, options.cancelAction);
        onDismiss_ = options.cancelAction;
    }
    if (options.isNotCancellable) {
        onDismiss_ = nullptr;
    }
    popup_ = dialog.popup;
    return popup_;
}

bool Popups::makeRoom() {
    // Dismissing can run an action that opens another popup, which then has to go as well. The
    // loop ends early when such a popup is fatal.
    for (int count = 0; count < kMostDismissals && popup_ && !fatalPopup_; ++count) {
        dismiss();
    }
    if (fatalPopup_) {
        return false;
    }
    // A popup still open after eight rounds goes without its action.
    popup_.remove();
    return true;
}

bool Popups::dismiss() {
    // A button leaves onDismiss_ set when it closes the popup; this check keeps it from running
    // later.
    if (!popup_) {
        return false;
    }
    popup_.remove();
    // Emptied before the action runs, because the action may open a popup that sets it anew.
    if (const Action action = std::exchange(onDismiss_, nullptr)) {
        action();
    }
    return true;
}

void Popups::openExitPopup() {
    if (exitPopup_) {
        return;
    }
    namespace words = text::lib_tovik;
    // Remembered before addDialog, which takes the keyboard away from the editor.
    if (Editor* editor = game_.engine.input.editor()) {
        typing_ = *editor;
    }
    const Dialog dialog = addDialog(game_, "exit_popup", words::kBrimholdQuit, {.size = 24});
    exitPopup_ = dialog.popup;

    const bool offersMore = game_.device.platformName() == "Android";
    // Three buttons lie at -160, 0 and 160, two at -80 and 80.
    const float left = -kExitButtonPitch * (offersMore ? 1 : 0.5F);
    dialog.buttons.labelledButton(
        {.face = "button_127x43_orange", .text = words::kCancelBtn, .size = 23}, {left, 0},
        [this] { closeExitPopup(); }, {.name = "exit_cancel"});
    dialog.buttons.labelledButton({.face = "button_127x43_brown", .text = words::kQuit, .size = 23},
                                  {left + kExitButtonPitch, 0},
                                  [this] { game_.lifecycle.exitApp(); }, {.name = "exit_quit"});
    if (offersMore) {
        const auto showGames = [this] {
            game_.bridge.webView("game");
            closeExitPopup();
        };
        dialog.buttons.labelledButton({.text = words::kMoreGame, .size = 20}, {kExitButtonPitch, 0},
                                      showGames, {.name = "exit_more"});
    }
}

bool Popups::closeExitPopup() {
    // Read before the removal, after which the handle no longer tells.
    const bool wasOpen = static_cast<bool>(exitPopup_);
    exitPopup_.remove();
    // The exchange leaves typing_ empty, so a later call does not give the keyboard to an old
    // field.
    if (const Handle<Editor> editor = std::exchange(typing_, nullptr)) {
        game_.engine.input.setEditor(editor);
    }
    return wasOpen;
}

}  // namespace brimhold
