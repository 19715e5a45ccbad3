// The letter that invites a player into the conquest war, to found a first castle.
#pragma once

#include <cstdint>
#include <functional>

#include "data/player/war_entry.h"
#include "engine/time/scope.h"

namespace brimhold {

struct Game;

// `remainTime` is what is left of the season. Like any popup it goes with its page, and then runs
// neither action.
void offerCastle(Game& game, std::int64_t remainTime, std::function<void(const WarEntry&)> founded,
                 Action declined = {});

}  // namespace brimhold
