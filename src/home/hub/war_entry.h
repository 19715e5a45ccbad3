// The way into the conquest war: to its map, or first to the founding of a castle.
#pragma once

#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::home {

// The loading panel goes on `layer`, so that it leaves with the page.
void enterWar(const Canvas& layer, Scope& scope);

}  // namespace brimhold::home
