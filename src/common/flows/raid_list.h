// The raid bosses that several players fight: asking for their list, and the orders it is shown in.
#pragma once

#include <string>
#include <vector>

#include "core/fields.h"
#include "data/player/price.h"
#include "data/player/raid_boss.h"
#include "shell/net/request.h"

namespace brimhold {

class Scope;
struct Game;

// Of either kind of attack.
inline constexpr Price kRaidPrice{Currency::Bp, 1};

enum class RaidOrder {
    AsSent = 1,
    MostTime,
    LeastTime,
    HighestLevel,
    LowestLevel,
    MostHp,
    LeastHp,
};
inline constexpr int kRaidOrders = 7;

// The player's own finds come first, as they were sent, whatever the order.
std::vector<RaidBoss> ordered(std::vector<RaidBoss> raids, RaidOrder order,
                              const std::string& playerName);

struct RaidListReply {
    std::vector<RaidBoss> list;
    BRIMHOLD_FIELDS(list)
};

void requestRaidList(Game& game, Scope& scope, Handler<RaidListReply> handler);

}  // namespace brimhold
