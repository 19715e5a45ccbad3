// What is tested before a party of four fights or sweeps. Each tells the player what is wrong.
#pragma once

#include <span>

#include "data/player/price.h"
#include "engine/time/scope.h"

namespace brimhold {
struct Game;
}

namespace brimhold::formation {

// True when the way is free.
bool checkPoints(Game& game, Scope& scope, const Price& cost);
bool checkParty(Game& game, std::span<const Id> party);
bool checkTickets(Game& game, Scope& scope);
// With a full bag, the player may go on all the same.
void checkBag(Game& game, Scope& scope, const Action& goOn);

}  // namespace brimhold::formation
