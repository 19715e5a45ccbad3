// Motions of which a node has one at a time: a new one stops the one before.
#pragma once

#include <vector>

#include "engine/display/node.h"
#include "engine/time/scope.h"

namespace brimhold {

struct StraightMove {
    Point to;
    float speed = 0;  // Pixels a frame. 0 only stops the node.
    float rt = 0;     // Degrees that it turns each frame.
    Action onComplete;
};

class Motion {
public:
    // Flies the node to a point at a steady speed.
    void move(Scope& scope, const Handle<Node>& node, StraightMove move);
    void stop(const Handle<Node>& node) { replace(moves_, node, {}); }

    // Fades the node's tint from what it is to `color`.
    void setFillColorTransition(Scope& scope, const Handle<Node>& node, Color color, Millis time);

private:
    using Running = std::vector<std::pair<Handle<Node>, Task>>;

    static void replace(Running& running, const Handle<Node>& node, Task task);

    Running moves_;
    Running tints_;
};

}  // namespace brimhold
