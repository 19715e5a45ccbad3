// The requests of the conquest map.
#pragma once

#include <vector>

#include "conquest/map/world/sector.h"
#include "data/player/war_entry.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::conquest {

struct SectorReply {
    bool isError = false;
    std::vector<SectorCastle> kdata;
    BRIMHOLD_FIELDS(isError, kdata)
};

struct StoneReply {
    ConquerRecord conquer;

    void fields(Fields& f) { f.required("conquer", conquer); }
};

namespace api {

// The castles of one sector, asked for in the background.
void getSellData(Game& game, Scope& scope, std::int64_t sector, Handler<SectorReply> handler);
// Collects what the quarries have cut, and sets the reminder of the next collection.
void getStone(Game& game, Scope& scope, Handler<StoneReply> handler);
// Gives up every castle, so that the player can found a new one.
void restart(Game& game, Scope& scope, Handler<> handler);

}  // namespace api
}  // namespace brimhold::conquest
