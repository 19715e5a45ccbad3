// The popup of one raid boss: ready to be attacked, or defeated.
#pragma once

#include <functional>

#include "common/flows/raid_list.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

// Each has its own texts, and only the list's popup counts down.
enum class BossPopupOrigin { Chapter, RaidList };

// The popup has closed when `onAttack` runs.
void openBossPopup(Game& game, const RaidBoss& boss, BossPopupOrigin origin,
                   std::function<void(bool bomb)> onAttack);

// Nothing opens it on the chapter page.
void openDefeatedBossPopup(Game& game, const std::string& s_img, BossPopupOrigin origin);

// `at` is the bar's middle.
void addBossHpBar(const Canvas& parent, Point at, float width, float share);

}  // namespace brimhold::lobbies
