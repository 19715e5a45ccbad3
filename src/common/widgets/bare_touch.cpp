/*
 * Turns raw touches into actions; both handlers return true for each touch, whether or not they
 * act on it.
 */
#include "common/widgets/bare_touch.h"

#include "engine/input/touch.h"

namespace brimhold {

void onPress(Node& node, Action action) {
    node.onTouch([&node, action = std::move(action)](const Touch& touch) {
        if (touch.began()) {
            // Comes before the action, which might remove the node.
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

}  // namespace brimhold
