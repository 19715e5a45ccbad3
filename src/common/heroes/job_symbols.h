// The column of small symbols on a design's tile that tells which jobs it is for.
#pragma once

#include <span>

#include "data/codes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

// The first stands at `at`, and the others below it.
void addJobSymbols(const Canvas& tile, std::span<const Job> jobs, Point at);

}  // namespace brimhold
