// Buttons that open one of the platform's own windows.
#pragma once

#include <functional>

#include "shell/bridge/bridge.h"

namespace brimhold {

struct Game;

// Without a platform the player is told that there is nothing to open.
//     openPlatformWindow(game_, &Bridge::showTermUI);
void openPlatformWindow(Game& game, const std::function<void(Bridge&)>& open);
void openCommunity(Game& game);

}  // namespace brimhold
