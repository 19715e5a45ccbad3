// The standard popup, of which at most one is open, and the popup that offers to quit:
//     game.popups.notice(text::arena::kSeasonOver);
//     game.popups.confirm(scope(), text::inventory::kReallySell, [this] { sell(); });
// A popup closes before its action runs, so the action may open the next one. Actions do not run
// once their scope has ended.
#pragma once

#include <string>

#include "engine/time/scope.h"
#include "shell/toolkit/words.h"

namespace brimhold {

class Editor;
class Group;
struct Game;

struct ConfirmOptions {
    enum class Type { Confirm, Normal };  // OK and Cancel, or OK alone.

    Words msg;
    Type type = Type::Confirm;
    Action action;
    // Also runs for the OK of a Normal popup that has no action.
    Action cancelAction;
    // The back key and a newer popup remove it without running anything. Otherwise they count as
    // OK for a Normal popup and as Cancel for the other.
    bool isNotCancellable = false;
    std::string font;
};

class Popups {
public:
    explicit Popups(Game& game) : game_(game) {}

    // With OK alone. Without words nothing opens, and `then` runs at once.
    void notice(const Words& msg);
    void notice(Scope& scope, const Words& msg, Action then);
    // With OK and Cancel.
    void confirm(Scope& scope, const Words& msg, Action ok, Action cancel = {});
    // Ends the application when it is closed. No other standard popup opens meanwhile.
    void fatal(const Words& msg);
    // The general form. The handle is empty while a fatal popup is open.
    Handle<Group> confirmCheck(Scope& scope, ConfirmOptions options);

    bool isOpen() const { return static_cast<bool>(popup_); }
    // Closes the standard popup as the back key does. False when none is open.
    bool dismiss();

    void openExitPopup();
    bool closeExitPopup();

    // How many of the two are open.
    int confirmCount() const { return (popup_ ? 1 : 0) + (exitPopup_ ? 1 : 0); }

private:
    Handle<Group> open(const ConfirmOptions& options);
    bool makeRoom();

    Game& game_;
    Handle<Group> popup_;
    Handle<Group> exitPopup_;
    Handle<Editor> typing_;  // Has the keyboard again when the offer to quit is closed.
    Handle<Group> fatalPopup_;
    Action onDismiss_;
};

}  // namespace brimhold
