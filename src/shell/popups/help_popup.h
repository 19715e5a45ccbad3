// The popup that explains a screen.
#pragma once

#include "shell/popups/help_topic.h"

namespace brimhold {

struct Game;

// Does nothing for a number that is no topic.
void helpInfofcn(Game& game, HelpTopic topic);

}  // namespace brimhold
