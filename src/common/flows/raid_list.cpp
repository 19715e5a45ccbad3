#include "common/flows/raid_list.h"

#include <fmt/core.h>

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

float RaidBoss::hpShare() const {
    return b_hp > 0 ? static_cast<float>(std::clamp(r_hp / b_hp, 0.0, 1.0)) : 0;
}

std::string RaidBoss::placeOf(Id p_idx) const {
    const auto found = std::ranges::find(member, p_idx, &RaidMember::p_idx);
    return found == member.end()
               ? "-"
               : fmt::format("{} / {}", found - member.begin() + 1, member.size());
}

double RaidBoss::damageOf(Id p_idx) const {
    const auto found = std::ranges::find(member, p_idx, &RaidMember::p_idx);
    return found == member.end() ? 0 : found->dmg;
}

std::vector<RaidBoss> ordered(std::vector<RaidBoss> raids, RaidOrder order,
                              const std::string& playerName) {
    std::ranges::stable_sort(raids, {}, [&](const RaidBoss& raid) {
        const bool isOwn = raid.p_username == playerName;
        return std::pair(!isOwn, isOwn ? 0 : sortKey(raid, order));
    });
    return raids;
}

void requestRaidList(Game& game, Scope& scope, Handler<RaidListReply> handler) {
    game.net.send<RaidListReply>(scope, {.url = "/game/raid/raidList"}, std::move(handler));
}

}  // namespace brimhold
