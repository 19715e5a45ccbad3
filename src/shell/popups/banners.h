// Short announcements in the middle of the screen, which go by themselves.
#pragma once

#include <cstdint>

#include "engine/display/group.h"

namespace brimhold {

struct Game;

// A spinning coin and the amount. The shell shows it whenever a reply changes the player's gold.
void itemSellEff(Game& game, std::int64_t goldChange);

enum class Success { Hired = 1, ExplorationStarted, Crafted };

// Glowing words that hold off touches for a second.
Handle<Group> completeMsg(Game& game, Success kind);

}  // namespace brimhold
