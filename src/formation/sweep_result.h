// The popup that shows, piece by piece, what a sweep has brought.
#pragma once

#include "engine/time/task.h"
#include "formation/api.h"

namespace brimhold::formation {

// The back key closes it at any moment; the OK button comes last.
void openSweepResult(Game& game, const SweepReply& gains, Action onClose);

}  // namespace brimhold::formation
