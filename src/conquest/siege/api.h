// The requests that begin and end a siege.
#pragma once

#include "conquest/siege/siege_rules.h"
#include "shell/net/request.h"
#include "shell/routes/conquest.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::conquest {

struct SiegeStartReply {
    bool win = false;     // The castle has fallen without a fight.
    FallenCastle castle;  // Only then.
    GarrisonRecord monster;
    std::vector<UnitImage> images;

    BRIMHOLD_FIELDS(win, castle, monster, images)
};

struct SiegeEndReply {
    FallenCastle castle;  // Only after a win.
    std::vector<Item> item;
    std::vector<Hero> unit;

    BRIMHOLD_FIELDS(castle, item, unit)
};

namespace api {

// The pet and the formation are not sent.
void battleStart(Game& game, Scope& scope, const route::SiegeParty& party, Id t_ucc_idx,
                 Handler<SiegeStartReply> handler);
void battleEnd(Game& game, Scope& scope, const route::SiegeParty& party, Id t_ucc_idx, bool win,
               Handler<SiegeEndReply> handler);

}  // namespace api

// Tells the player who held the castle, through the chat. Nobody hears of an ownerless one.
void notifyDefender(Game& game, Id defender, SiegeResult result);

}  // namespace brimhold::conquest
