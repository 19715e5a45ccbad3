// The records of the conquest war's replies, as the client reads them.
#pragma once

#include "standin/game/guilds.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {

// A castle as its sector lists it, with its owner's guild and flag.
Json sectorEntry(const Context& c, const Guilds& guilds, const Castle& castle);
// The same with the names of castle, owner and guild.
Json castleDetails(Context& c, const Castle& castle);

// `conquer`: the player's castles, points and stones. Its r_s_cnt is the stones sent today.
Json conquerRecord(Context& c);
// The reply that the map opens with.
Json warEntry(Context& c);

}  // namespace brimhold::standin
