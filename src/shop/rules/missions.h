// The state of the daily missions and of the monthly pass.
#pragma once

#include <array>
#include <optional>

#include "data/player/personal.h"

namespace brimhold::shop {

// Missions are numbered from 1 by their row of the game data, and these two rows follow them.
inline constexpr int kMissionCount = 7;
inline constexpr int kAllClear = 8;
inline constexpr int kMonthPass = 9;

enum class ClaimState { Open, Claimable, Taken };

struct MissionProgress {
    int count = 0;
    int taken = 0;
};

struct DailyMissionState {
    std::array<MissionProgress, kAllClear> missions;
    std::optional<int> is_month_reward;

    const MissionProgress& of(int number) const { return missions.at(number - 1); }
    void fields(Fields& f);
};

// The reward for all missions also waits until each of theirs has been taken.
ClaimState claimState(const DailyMissionState& state, int number, int target);

enum class PassOffer { Buy, Claim, Claimed };

bool showsPassRow(const Personal& personal);
PassOffer passOffer(const Personal& personal, ServerSeconds now);

}  // namespace brimhold::shop
