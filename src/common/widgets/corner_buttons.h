// The two buttons at the top right of a map or a lobby: help, and the way home.
#pragma once

#include "shell/popups/help_topic.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

void addCornerButtons(const Canvas& parent, HelpTopic topic, Millis fadeTime);

}  // namespace brimhold
