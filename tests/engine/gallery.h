// A scene with every kind of node and look, one to a cell.
#pragma once

#include "engine/engine.h"

namespace brimhold {

// Each cell is a group named after its caption, with its origin in the middle of the exhibit.
void buildGallery(Engine& engine, Scope& scope);

}  // namespace brimhold
