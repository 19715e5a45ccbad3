// The three groups that lie above every page and overlay, from the bottom up.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

class Layers {
public:
    const Canvas topBarLayer;
    const Canvas tutorialLayer;
    const Canvas rootPopupLayer;
};

}  // namespace brimhold
