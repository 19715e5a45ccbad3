// For the controls that do not wait for the release.
#pragma once

#include "engine/display/node.h"
#include "engine/time/task.h"

namespace brimhold::conquest {

// Acts as soon as the node is touched, and keeps the rest of the touch from what lies below.
void onPress(Node& node, Action action);

}  // namespace brimhold::conquest
