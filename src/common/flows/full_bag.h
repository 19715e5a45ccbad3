// The question that comes before a battle whose loot would find no room.
#pragma once

#include <span>

#include "engine/time/scope.h"
#include "shell/toolkit/words.h"

namespace brimhold {

class Items;
struct Game;

// False when the bag is full, unless every kind that may drop still fits a stack that lies in it.
// Without a list anything may drop.
bool hasRoomForLoot(const Items& items, std::span<const int> drops = {});

// Goes on at once when there is room, and else when the player answers the question with OK.
void confirmFullBag(Game& game, Scope& scope, const Words& question, const Action& goOn,
                    std::span<const int> drops = {});

}  // namespace brimhold
