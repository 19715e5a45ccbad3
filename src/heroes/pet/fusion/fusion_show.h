// The two seconds in which two pets melt into one. They hold off all input.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

struct FusionShow {
    Point center;
    // The two pets' tiles, which drift together and fade.
    Handle<Node> left;
    Handle<Node> right;
    Action onEnd;
};

void playFusionShow(const Canvas& page, const FusionShow& show);

}  // namespace brimhold::heroes
