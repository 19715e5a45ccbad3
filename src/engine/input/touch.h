// One event of a finger, or of the mouse with its button down.
#pragma once

#include "engine/geometry.h"

namespace brimhold {

class Input;
class Node;

enum class TouchPhase : std::uint8_t { Began, Moved, Ended, Cancelled };

struct Touch {
    bool began() const { return phase == TouchPhase::Began; }
    bool moved() const { return phase == TouchPhase::Moved; }
    bool ended() const { return phase == TouchPhase::Ended; }
    // Ended or cancelled.
    bool over() const { return ended() || phase == TouchPhase::Cancelled; }
    Point travel() const { return position - start; }

    // Sends the rest of this touch to `node` alone. The focus ends with the touch.
    void takeFocus(Node& node) const;
    void releaseFocus() const;
    bool focusedOn(const Node& node) const;
    // Keeps the rest of this touch where it is now, so that even a swipe ends as a tap.
    void holdStill() const;

    TouchPhase phase;
    // Both in content coordinates.
    Point position;
    Point start;
    Input* input;
};

}  // namespace brimhold
