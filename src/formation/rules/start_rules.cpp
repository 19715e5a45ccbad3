#include "formation/rules/start_rules.h"

#include <algorithm>

#include "core/numbers.h"
#include "data/player/items.h"
#include "data/player/progress.h"

namespace brimhold::formation {
namespace {

constexpr Price kRaidCost{Currency::Bp, 1};
// It settles a stage or a tower floor that was cleared before at once, for the usual AP.
constexpr int kSweepTicket = 1630;

}  // namespace

Price battleCost(const route::BattleEntry& entry) {
    if (const auto* stage = std::get_if<route::StageEntry>(&entry)) {
        return {Currency::Ap, stage->costAp};
    }
    if (const auto* tower = std::get_if<route::TowerEntry>(&entry)) {
        return {Currency::Ap, tower->towerAp};
    }
    return kRaidCost;
}

bool canSweep(const route::BattleEntry& entry, const Progress& progress) {
    if (const auto* stage = std::get_if<route::StageEntry>(&entry)) {
        // The tutorial's stage 0 is the first stage.
        return std::max(stage->stage, 1) <= progress.stagesCleared(stage->chapter);
    }
    const auto* tower = std::get_if<route::TowerEntry>(&entry);
    return tower != nullptr && tower->towerFloor <= tower->tower_clear;
}

int sweepTickets(const Items& items) {
    double tickets = 0;
    for (const Item& stack : items.ofKind(kSweepTicket)) {
        tickets += stack.isLoose() ? stack.item_num : 0;
    }
    return toInt(tickets);
}

}  // namespace brimhold::formation
