// What the lobbies and the battles both know of the story, beyond the game data.
#pragma once

#include <string>

#include "data/player/progress.h"

namespace brimhold {

inline constexpr int kLastChapter = 23;

// The chapters that open a building of the town, and what belongs to it: hiring, pets ...
inline constexpr int kHeroHallChapter = 2;
inline constexpr int kArenaChapter = 3;
inline constexpr int kHeroTowerChapter = 6;
inline constexpr int kDragonHallChapter = 8;

// The AP that the player is asked to have. The server charges by its own table.
constexpr int stageCost(int stage) {
    return stage < kStagesInChapter ? 1 : 2;
}

// The server art behind a chapter, without its ending: "BG_Act3".
inline std::string chapterScenery(int chapter) {
    return "BG_Act" + std::to_string(chapter);
}

}  // namespace brimhold
