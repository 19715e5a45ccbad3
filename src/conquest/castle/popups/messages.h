// The small popups in which the castle menus tell or ask something.
#pragma once

#include "conquest/castle/castle_rules.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

// The castle menus leave the map in sight.
inline constexpr float kCastleMenuDim = 0.2F;

// A refusal may come without a message; nothing opens then.
void commonMessagePopup(Game& game, const Words& message);
// `onOk` runs only while the scope lives.
void commonConfirmationPopup(Game& game, Scope& scope, const Words& question, Action onOk,
                             const UpgradeCost& cost);
void offerGoldShop(Game& game, Scope& scope);

// A green button at the left and an orange one at the right, named "ok" and "cancel".
struct ButtonPair {
    Words okText;
    Action ok;
    Words cancelText;
    Action cancel;
};
// Gives the green one.
Handle<Node> addButtonPair(const Canvas& window, float y, ButtonPair buttons);
// One in the middle, named "ok".
void addOkButton(const Canvas& window, float y, Action action);

}  // namespace brimhold::conquest
