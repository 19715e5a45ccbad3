/*
 * Runs an action at the start of a touch, and keeps the back key reserved for a panel while
 * overlays come and go.
 */
#include "conquest/castle/widgets/touches.h"

#include "engine/engine.h"
#include "shell/navigation/back_key.h"

namespace brimhold::conquest {

void onPress(Node& node, Action action) {
    node.onTouch([&node, action = std::move(action)](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(node);
            action();
        }
        return true;
    });
}

Task holdBackKey(Widget& owner, const Handle<Node>& panel, const Action& action) {
    Game& game = owner.canvas().game();
    const BackKey::Reservation reservation{.obj = panel, .func = action, .firm = true};
    game.backKey.reserve(reservation);
    return owner.scope().eachFrame([&game, reservation, wasCovered = false]() mutable {
        const bool covered = game.engine.pages.overlay() != nullptr;
        // The exchange yields the state of the frame before, so this is true just once, in the
        // first frame without an overlay after one was open.
        if (std::exchange(wasCovered, covered) && !covered) {
            game.backKey.reserve(reservation);
        }
    });
}

}  // namespace brimhold::conquest
