// Tells how many fixed steps are due, whatever the monitor's rate is.
#pragma once

#include "engine/time/task.h"

namespace brimhold {

class Pacer {
public:
    // `elapsed` is the real time since the last call.
    int stepsFor(Millis elapsed);
    Millis untilNextStep() const;

private:
    Millis owed_ = 0;
};

}  // namespace brimhold
