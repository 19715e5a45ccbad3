// The icon that stands for a socket in a line of text about a new item.
#pragma once

#include "data/codes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

inline constexpr float kSocketIconSide = 30;

// Draws nothing, and returns false, for a shape that is unknown.
bool addSocketIcon(const Canvas& parent, SocketShape shape, Point at);

}  // namespace brimhold
