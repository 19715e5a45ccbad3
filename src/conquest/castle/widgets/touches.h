// The two ways in which the castle menus take input beyond ordinary buttons.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

// Acts as soon as the node is touched, and keeps the rest of the touch from what lies below.
void onPress(Node& node, Action action);

// Reserves the back key for a panel of `owner`. An overlay ends every reservation, but these panels
// stay below it, so the key is reserved again whenever one has closed.
Task holdBackKey(Widget& owner, const Handle<Node>& panel, const Action& action);

}  // namespace brimhold::conquest
