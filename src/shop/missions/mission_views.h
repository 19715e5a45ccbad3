// The rows and the side panel of the daily missions. Each is drawn around its origin.
#pragma once

#include "data/player/price.h"
#include "data/specs/world_specs.h"
#include "shell/toolkit/canvas.h"
#include "shop/rules/missions.h"

namespace brimhold::shop {

Reward firstReward(const DailyMissionSpec& spec);
Reward secondReward(const DailyMissionSpec& spec);

// Returns the button when the reward can be claimed.
Handle<Image> addMissionRow(const Canvas& row, const DailyMissionSpec& spec,
                            const DailyMissionState& state, int number);

struct PassActions {
    Action claim;
    Action buy;
};

void addPassRow(const Canvas& row, const DailyMissionSpec& spec, const PassActions& actions);

// What never changes of the panel for finishing every mission, and the rest of it.
void addAllClearFrame(const Canvas& panel);
void addAllClear(const Canvas& panel, const DailyMissionSpec& spec, const DailyMissionState& state,
                 const Action& claim);

}  // namespace brimhold::shop
