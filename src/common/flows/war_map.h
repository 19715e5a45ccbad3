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

// Asks how the war stands for a player who may not have joined it yet, and is then offered a castle
// to found. `wayOn` runs when the player does not get in.
void visitWar(Game& game, Scope& scope, std::function<void(const WarEntry&)> then, Action wayOn);

// Asks how the war stands that the player is in. When its season has ended meanwhile, the player is
// told so. `wayOn` runs once that message, or that of a refusal, is closed.
void resumeWar(Game& game, Scope& scope, std::function<void(const WarEntry&)> then, Action wayOn);
// Then opens the map, with the rest of `map`.
void openWarMap(Game& game, Scope& scope, route::CtfBattle map, Millis fadeTime, Action wayOn);

void tellSeasonIsOver(Game& game, Scope& scope, Action then);

}  // namespace brimhold
