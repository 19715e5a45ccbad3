// The box that tells what a party gains from the evolution steps of its members.
#pragma once

#include <span>

#include "core/numbers.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::formation {

// Empty when the party gains nothing.
Canvas addEvolutionBox(const Canvas& parent, std::span<const Id> party);

}  // namespace brimhold::formation
