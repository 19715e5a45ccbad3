#include "common/flows/raid_list.h"

#include <algorithm>

#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold {
namespace {

// The smallest comes first.
double sortKey(const RaidBoss& raid, RaidOrder order) {
    switch (order) {
        case RaidOrder::MostTime:
            return -static_cast<double>(raid.r_finish_time);
        case RaidOrder::LeastTime:
            return static_cast<double>(raid.r_finish_time);
        case RaidOrder::HighestLevel:
            return -static_cast<double>(raid.b_lev);
        case RaidOrder::LowestLevel:
            return raid.b_lev;
        case RaidOrder::MostHp:
            return -raid.r_hp;
        case RaidOrder::LeastHp:
            return raid.r_hp;
        case RaidOrder::AsSent:
            break;
    }
    return 0;
}

}  // namespace

std::vector<RaidBoss> ordered(std::vector<RaidBoss> raids, RaidOrder order,
                              const std::string& playerName) {
    std::ranges::stable_sort(raids, {}, [&](const RaidBoss& raid) {
        const bool isOwn = raid.p_username == playerName;
        return std::pair(!isOwn, isOwn ? 0 : sortKey(raid, order));
    });
    return raids;
}

void requestRaidList(Game& game, Scope& scope, Handler<RaidListReply> handler) {
    game.net.send<RaidListReply>(scope, {.url = "/game/raid/raidList", .brings = kAnything},
                                 std::move(handler));
}

}  // namespace brimhold
