// What the screens share on which a guild's name or one of its texts is typed.
#pragma once

#include "common/text/text_check.h"

namespace brimhold::guild {

TextCheck nameCheck(Game& game);
// For the introduction and the notice.
TextCheck proseCheck(Game& game);

// Closes the keyboard. False on Windows outside the simulator, where nothing typed is sent.
bool finishTyping(Game& game);
bool isWindowsSimulator(const Game& game);

}  // namespace brimhold::guild
