// How the controls of these battles take a touch: silently, and wherever it began.
#pragma once

#include "engine/display/node.h"
#include "engine/input/touch.h"
#include "engine/time/task.h"

namespace brimhold::proto {

inline void onRelease(Node& node, Action action) {
    node.onTouch([action = std::move(action)](const Touch& touch) {
        if (touch.ended()) {
            action();
        }
        return true;
    });
}

}  // namespace brimhold::proto
