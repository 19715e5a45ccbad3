// What the selected design makes and what it takes, with the button that crafts it.
#pragma once

#include "items/crafting/recipes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::items {

// The boxes and headings, which stay when no design is selected. Both draw in screen coordinates.
void addDesignPanelGround(const Canvas& window);
Canvas addDesignPanel(const Canvas& window, const Recipe& recipe, Action onCraft);

}  // namespace brimhold::items
