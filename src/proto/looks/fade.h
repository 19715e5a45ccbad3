// The countdown of a piece that waits, shows and fades, in battle milliseconds.
#pragma once

#include "engine/time/task.h"

namespace brimhold::proto {

class Fade {
public:
    void play(Millis life, Millis startdelay = 0) {
        life_ = maxlife_ = life;
        startdelay_ = startdelay;
    }

    // The share of the life that was left before this step; 0 during the delay and after the end.
    float step(Millis ms) {
        if (startdelay_ > 0) {
            startdelay_ -= ms;
            return 0;
        }
        if (isOver()) {
            return 0;
        }
        const double left = life_ / maxlife_;
        life_ -= ms;
        return static_cast<float>(left);
    }

    bool isOver() const { return life_ <= 0; }

private:
    Millis startdelay_ = 0;
    Millis life_ = 0;
    Millis maxlife_ = 1;
};

}  // namespace brimhold::proto
