// For controls that the toolkit's buttons do not suit, since they act at another moment.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold {

// These two neither click nor bounce, and let no touch through. The first acts as soon as the node
// is touched; the second when a touch ends on it, wherever it began.
void onPress(Node& node, Action action);
void onRelease(Node& node, Action action);

// The click and the bounce of a button whose tap a `TapList` handles. The press goes on to whatever
// lies below. `scope` must live as long as the button.
void bounceOnPress(Game& game, Scope& scope, const Handle<Node>& button, float pressedScale);

}  // namespace brimhold
