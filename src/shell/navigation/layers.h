// The three groups that lie above every page and overlay, from the bottom up.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

class Engine;
struct Game;

class Layers {
public:
    Layers(Game& game, Engine& engine);

    const Canvas topBarLayer;
    const Canvas tutorialLayer;
    const Canvas rootPopupLayer;
};

}  // namespace brimhold
