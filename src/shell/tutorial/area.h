// The screens that run tutorial steps, numbered as the Tutorial table numbers them.
#pragma once

namespace brimhold {

enum class TutorialArea {
    Home = 1,
    WorldMap,
    HeroHall,
    Stronghold,
    Forge,
    Arena,
    HeroTower,
    FirstChapter,  // No screen reports it.
    Formation,
    Exploration,
    StageBattle,
    Inventory,
    Chapter,
    Crafting,
    Enhancement,
    HeroHire,
    ConquestMap,
    GuildFinder,
};

// What the chapter page adds to its report.
struct ChapterReached {
    int m_dungeon = 0;
    int m_is_clear = 0;  // Stages cleared.
};

}  // namespace brimhold
