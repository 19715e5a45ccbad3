// Who leads the race for damage against the world boss, and what each rank earns.
#pragma once

#include "lobbies/api.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

// The box with the leaders, and the player's own row below them.
void addRaceRanking(const Canvas& parent, const WorldBossReply& race);

void openRaceRewards(Game& game, const std::vector<WorldBossReply::Prize>& prizes);

}  // namespace brimhold::lobbies
