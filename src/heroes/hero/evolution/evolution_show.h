// The five seconds in which an attempt to evolve shows its outcome. They hold off all input.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

struct EvolutionShow {
    Point center;
    int rank = 1;  // Of the stones, 1 to 4. It colours the sparks.
    bool success = false;
    Handle<Node> stageFrame;  // The frame of that rank, which flickers into view.
    Action onRevealed;        // Time to draw the hero anew.
};

void playEvolutionShow(const Canvas& page, const EvolutionShow& show);

}  // namespace brimhold::heroes
