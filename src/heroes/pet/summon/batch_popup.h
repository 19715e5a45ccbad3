// The popup in which the pets of a batch of eggs appear one after the other.
#pragma once

#include <span>

#include "data/player/pets.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::heroes {

void openBatchPopup(const Canvas& page, std::span<const Pet> pets);

}  // namespace brimhold::heroes
