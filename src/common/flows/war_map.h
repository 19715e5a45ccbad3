// The ways to the conquest map. It cannot be built without the server's entry record.
#pragma once

#include <functional>
#include <optional>

#include "engine/time/scope.h"
#include "shell/net/request.h"
#include "shell/routes/conquest.h"

namespace brimhold {

struct Game;

// Asks how the war stands.
void requestWarEntry(Game& game, Scope& scope, Handler<WarEntry> handler);
// Founds the player's first castle.
void joinWar(Game& game, Scope& scope, Handler<WarEntry> handler);

// Fetches the entry record and opens the map with it and with the rest of `map`. `wayOn` runs when
// the request was refused and the player has closed the message.
void openWarMap(Game& game, Scope& scope, route::CtfBattle map, Millis fadeTime, Action wayOn);

}  // namespace brimhold
