/*
 * Runs an action when a touch begins and claims that touch for the node, without waiting for its
 * release.
 */
#include "conquest/castle/widgets/press.h"

#include "engine/input/touch.h"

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

}  // namespace brimhold::conquest
