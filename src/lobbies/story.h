// The chapters of the story: their regions, their materials and the ways between them.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "data/player/progress.h"
#include "data/specs/story_rules.h"
#include "shell/env.h"

namespace brimhold::lobbies {

inline constexpr int kFirstDesertChapter = 14;
inline constexpr int kFirstLorvanChapter = 19;

struct ChapterRange {
    int first = 1;
    int last = 1;
};

MapRegion regionOf(int chapter);
ChapterRange chaptersOf(MapRegion region);

struct ChapterFacts {
    int firstLevel = 0;
    int lastLevel = 0;
    std::array<std::string_view, 2> materials;  // Server art, without ".png".
};

// A number beyond the story gives its nearest chapter.
const ChapterFacts& chapterFacts(int chapter);

// "BG_Act3.jpg"
std::string chapterBackground(int chapter);

// The chapter whose opening a region shows: the last of its own that is still marked as new.
std::optional<int> chapterToUnlock(MapRegion region, std::span<const OpenChapter> chapters);

// Whether the home page has a building that opens with the chapter.
bool opensBuilding(int chapter);

// The region that the way out of a chapter leads to: its own, or the next when that has just
// opened. Nothing when the game data has no chapters there yet.
std::optional<MapRegion> regionAfter(int chapter, std::span<const OpenChapter> chapters,
                                     int chaptersInGame);

// Paging goes round among the open chapters.
int nextChapter(int chapter, int openChapters);
int previousChapter(int chapter, int openChapters);

}  // namespace brimhold::lobbies
