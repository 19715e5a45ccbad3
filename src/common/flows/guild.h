// The way into the guild screens.
#pragma once

#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {

struct Game;

// Asks for the player's guild state and keeps it in `game.data.guild`.
void fetchGuild(Game& game, Scope& scope, Handler<> handler);

// Opens the finder or the hall that suits the state that is kept. An unknown grade opens nothing.
void openGuildPage(Game& game, Millis slideTime);

// What a guild button does: both of the above.
void openGuild(Game& game, Scope& scope);

}  // namespace brimhold
