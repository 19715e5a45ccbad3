// The gauge that tells how an enhancement went: it fills for a success, and stops just short and
// drains for a failure. It holds off all input meanwhile.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

struct EnhanceShow {
    bool success = false;
    int upgrade = 0;        // Before the attempt. The higher, the more sparks.
    Handle<Node> material;  // It fades as the gauge fills.
    Action onOutcome;       // The gauge has come to its end.
    Action onEnd;
};

void playEnhanceShow(const Canvas& page, const EnhanceShow& show);

}  // namespace brimhold::heroes
