// For controls that are no buttons: they neither click nor bounce, and let no touch through.
#pragma once

#include "engine/display/node.h"
#include "engine/time/task.h"

namespace brimhold {

// Acts as soon as the node is touched, and keeps the rest of the touch from what lies below.
void onPress(Node& node, Action action);
// Acts when a touch ends on the node, wherever it began.
void onRelease(Node& node, Action action);

}  // namespace brimhold
