// Flights at a steady speed. A node has one at a time: a new one stops the one before.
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
    void move(Scope& scope, const Handle<Node>& node, StraightMove move);
    void stop(const Handle<Node>& node);

private:
    std::vector<std::pair<Handle<Node>, Task>> running_;
};

}  // namespace brimhold
