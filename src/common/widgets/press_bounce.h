// The click and the bounce of a button whose tap a `TapList` handles.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold {

// The press goes on to whatever lies below. `scope` must live as long as the button.
void bounceOnPress(Game& game, Scope& scope, const Handle<Node>& button, float pressedScale);

}  // namespace brimhold
