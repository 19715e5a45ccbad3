// The popup that tells where honor or friendship points are earned, and leads there.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::home {

enum class PointKind { Honor = 1, Friendship };

void powerUpPopup(const Canvas& layer, PointKind kind);

}  // namespace brimhold::home
