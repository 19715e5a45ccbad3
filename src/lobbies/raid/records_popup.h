// Who has fought a raid boss, and with what success.
#pragma once

#include "common/flows/raid_list.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

void openRaidRecords(Game& game, const RaidBoss& boss);

// The boss's picture around `at`, with its name to the right.
void addBossHeading(const Canvas& parent, const RaidBoss& boss, Point at);

}  // namespace brimhold::lobbies
