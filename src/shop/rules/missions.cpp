/*
 * Reads the mission state from the server's numbered fields and decides what can be claimed. The
 * pass is judged by the player's personal data, not by the is_month_reward read here.
 */
#include "shop/rules/missions.h"

#include <span>

#include "core/fields.h"

namespace brimhold::shop {
namespace {

constexpr int kRubiesWait = 1;
constexpr std::array kStatesWithRow{kRubiesWait, 2, 4};

}  // namespace

void DailyMissionState::fields(Fields& f) {
    for (int number = 0; MissionProgress & mission : missions) {
        // The number grows before it is used, so the names run from ud_mission_cnt1 to
        // ud_mission_cnt8.
        const std::string suffix = std::to_string(++number);
        f("ud_mission_cnt" + suffix, mission.count);
        f("ud_get_reward" + suffix, mission.taken);
    }
    f("is_month_reward", is_month_reward);
}

ClaimState claimState(const DailyMissionState& state, int number, int target) {
    const MissionProgress& mission = state.of(number);
    if (mission.taken != 0) {
        return ClaimState::Taken;
    }
    // Counts the untaken ones among the first seven missions; a single one keeps the eighth open,
    // even when its own count has reached the target.
    const bool waitsForOthers =
        number == kAllClear && std::ranges::count(std::span(state.missions).first(kMissionCount), 0,
                                                  &MissionProgress::taken) > 0;
    return mission.count >= target && !waitsForOthers ? ClaimState::Claimable : ClaimState::Open;
}

bool showsPassRow(const Personal& personal) {
    return std::ranges::count(kStatesWithRow, personal.is_month_reward) > 0;
}

PassOffer passOffer(const Personal& personal, ServerSeconds now) {
    // A pass that ends at this very second is already over.
    if (personal.p_month_buff <= now) {
        return PassOffer::Buy;
    }
    return personal.is_month_reward == kRubiesWait ? PassOffer::Claim : PassOffer::Claimed;
}

}  // namespace brimhold::shop
