/*
 * Attaches touch handlers that act on press or on release. What a handler returns decides whether
 * the touch goes on: true uses it up, false passes it below.
 */
#include "common/widgets/press.h"

#include "engine/input/touch.h"
#include "shell/sound/sound.h"

namespace brimhold {
namespace {

constexpr Millis kBounceTime = 500;

}  // namespace

void onPress(Node& node, Action action) {
    node.onTouch([&node, action = std::move(action)](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(node);
            action();
        }
        return true;
    });
}

void onRelease(Node& node, Action action) {
    node.onTouch([action = std::move(action)](const Touch& touch) {
        if (touch.ended()) {
            action();
        }
        return true;
    });
}

void bounceOnPress(Game& game, Scope& scope, const Handle<Node>& button, float pressedScale) {
    button->onTouch([&game, &scope, button, pressedScale](const Touch& touch) {
        if (touch.began()) {
            game.sound.ePlay("Menu_o");
            // A second press within the bounce time would otherwise leave the old tween running
            // against the new one.
            scope.cancelTweens(button);
            button->setScale(pressedScale);
            scope.tween(button, {.scale = 1, .time = kBounceTime, .ease = Ease::OutBack});
        }
        return false;
    });
}

}  // namespace brimhold
