// The way into the guild screens.
#pragma once

#include "engine/time/scope.h"
#include "shell/net/request.h"
#include "shell/routes/route.h"

namespace brimhold {

struct Game;
struct GuildRecord;

// Asks for the player's guild state and keeps it in `game.data.guild`.
void fetchGuild(Game& game, Scope& scope, Handler<> handler);

// The finder or the hall that suits a record. An unknown grade has neither.
std::optional<Route> guildPageOf(const GuildRecord& record);

// What a guild button does: it fetches the record and opens that page as an overlay.
void openGuild(Game& game, Scope& scope);

}  // namespace brimhold
