/*
 * Answers questions about chapters from fixed tables and a span of OpenChapter marks, and keeps no
 * state. Chapters count from 1 while tables and span count from 0, hence the steps of one at the
 * lookups. regionOf() and chaptersOf() take their borders from the same two constants and so
 * agree.
 */
#include "lobbies/story.h"

#include <algorithm>

#include "data/specs/story_rules.h"

namespace brimhold::lobbies {
namespace {

// A row's position is its chapter less one, and the levels run on without a gap from 1 to 90.
constexpr std::array<ChapterFacts, kLastChapter> kChapters{{
    {1, 3, {"item_wood", "item_rune_blue"}},
    {4, 6, {"item_stone", "item_rune_yellow"}},
    {7, 9, {"item_iron", "item_rune_orange"}},
    {10, 12, {"item_quartz", "item_bead1"}},
    {13, 16, {"item_obsidian", "item_bead2"}},
    {17, 20, {"item_mithril", "item_bead3"}},
    {21, 24, {"item_embroidery1", "item_lotus"}},
    {25, 28, {"item_embroidery2", "item_vine"}},
    {29, 32, {"item_embroidery3", "item_tree"}},
    {33, 36, {"item_antler", "item_water1"}},
    {37, 40, {"item_sting", "item_water2"}},
    {41, 45, {"item_molar", "item_water3"}},
    {46, 50, {"item_shinestone", "item_ginseng1"}},
    {51, 54, {"item_palmleaf", "item_lifewater"}},
    {55, 58, {"item_earthcrystal", "item_mooncloth"}},
    {59, 62, {"item_abysstear", "item_deepcrystal"}},
    {63, 66, {"item_dragonbone", "item_ginseng2"}},
    {67, 70, {"item_sandglass", "item_eternity"}},
    {71, 74, {"item_C19_01", "item_C19_02"}},
    {75, 78, {"item_C20_01", "item_C20_02"}},
    {79, 82, {"item_C21_01", "item_C21_02"}},
    {83, 86, {"item_C22_01", "item_C22_02"}},
    {87, 90, {"item_C23_01", "item_C23_02"}},
}};

// In the order of MapRegion, whose values have to start at 1 for the lookup in chaptersOf(). The
// desert takes 14 to 18.
constexpr std::array<ChapterRange, 3> kRegions{{
    {1, kFirstDesertChapter - 1},
    {kFirstDesertChapter, kFirstLorvanChapter - 1},
    {kFirstLorvanChapter, kLastChapter},
}};

constexpr std::array kBuildingChapters{kHeroHallChapter, kArenaChapter, kHeroTowerChapter,
                                       kDragonHallChapter};

// The chapter must be at least 1, as it becomes an index; one past the end of the span is not new.
bool isNew(int chapter, std::span<const OpenChapter> chapters) {
    return chapter <= std::ssize(chapters) && chapters[chapter - 1].isopen;
}

}  // namespace

MapRegion regionOf(int chapter) {
    if (chapter >= kFirstLorvanChapter) {
        return MapRegion::Lorvan;
    }
    return chapter >= kFirstDesertChapter ? MapRegion::Desert : MapRegion::Mainland;
}

ChapterRange chaptersOf(MapRegion region) {
    return kRegions.at(static_cast<int>(region) - 1);
}

const ChapterFacts& chapterFacts(int chapter) {
    return kChapters[std::clamp(chapter, 1, kLastChapter) - 1];
}

std::string chapterBackground(int chapter) {
    return chapterScenery(chapter) + ".jpg";
}

std::optional<int> chapterToUnlock(MapRegion region, std::span<const OpenChapter> chapters) {
    const ChapterRange range = chaptersOf(region);
    // Walks back from the end: with 14 and 15 both marked, the desert gives 15.
    for (int chapter = range.last; chapter >= range.first; --chapter) {
        if (isNew(chapter, chapters)) {
            return chapter;
        }
    }
    return std::nullopt;
}

bool opensBuilding(int chapter) {
    return std::ranges::count(kBuildingChapters, chapter) > 0;
}

std::optional<MapRegion> regionAfter(int chapter, std::span<const OpenChapter> chapters,
                                     int chaptersInGame) {
    // From chapter 5 the border is 14. Until 14 is marked, the way leads to the mainland; after
    // that to the desert, or nowhere if the game has just 13 chapters. Beyond the last region
    // there is no border, so it gives itself.
    const MapRegion own = regionOf(chapter);
    const int beyond = chaptersOf(own).last + 1;
    if (beyond > kLastChapter || !isNew(beyond, chapters)) {
        return own;
    }
    return chaptersInGame >= beyond ? std::optional(regionOf(beyond)) : std::nullopt;
}

// With 5 open, 4 leads to 5, and 5 back to 1.
int nextChapter(int chapter, int openChapters) {
    return chapter < std::min(openChapters, kLastChapter) ? chapter + 1 : 1;
}

// The clamp makes 1 lead to itself when no chapter is open.
int previousChapter(int chapter, int openChapters) {
    return chapter > 1 ? chapter - 1 : std::clamp(openChapters, 1, kLastChapter);
}

}  // namespace brimhold::lobbies
