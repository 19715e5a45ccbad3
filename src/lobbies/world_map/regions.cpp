/*
 * Holds the fixed tables behind the world map: the look of each region and the place of each
 * chapter's marker. Both lookups take a number that counts from 1 and subtract one to get the
 * index. They use at(), so a number outside the table throws instead of reading past its end.
 */
#include "lobbies/world_map/regions.h"

#include "lobbies/story.h"
#include "texts/map.h"
#include "texts/map_desert.h"
#include "texts/map_lorvan.h"

namespace brimhold::lobbies {
namespace {

// The maps are painted around these places and the signposts: see places.tsv and borders.tsv in
// content/scenery.
constexpr std::array<Point, kLastChapter> kPlaces{{
    {405, 430}, {130, 335}, {115, 100}, {280, 80}, {280, 255}, {425, 190}, {630, 275}, {560, 515},
    {725, 555}, {775, 415}, {860, 240}, {860, 90}, {700, 65},  {220, 150}, {500, 230}, {240, 460},
    {750, 470}, {780, 120}, {850, 160}, {450, 90}, {570, 290}, {130, 390}, {100, 120},
}};

}  // namespace

const Region& regionLook(MapRegion region) {
    using enum MapRegion;
    using enum Signpost::Edge;
    // Built at the first call and kept until the program ends, so callers may hold on to
    // references into it, as the map page's signposts do. The entries must stand in the order of
    // the enum's values. The signposts back to the mainland leave out their target, which is the
    // default, and have no closing texts, so that way is open from the start.
    static const std::array<Region, 3> regions{{
        {.background = "BG_Worldmap.jpg",
         .chapterOpened = {text::map::kOpened1, text::map::kOpened2},
         .signposts = {{.to = Desert,
                        .edge = Right,
                        .y = 560,
                        .label = text::map::kDesert,
                        .closed = {text::map::kDesertClosed1, text::map::kDesertClosed2}},
                       {.to = Lorvan,
                        .edge = Left,
                        .y = 454,
                        .label = text::map::kLorvan,
                        .miniature = true,
                        .closed = {text::map::kLorvanClosed1, text::map::kLorvanClosed2}}}},
        {.background = "BG_Worldmap_desert.jpg",
         .chapterOpened = {text::map_desert::kOpened1, text::map_desert::kOpened2},
         .signposts = {{.edge = Left, .y = 248, .label = text::map_desert::kMainland}}},
        {.background = "BG_Worldmap_lorvan.jpg",
         .chapterOpened = {text::map_lorvan::kOpened1, text::map_lorvan::kOpened2},
         .signposts =
             {{.edge = Right, .y = 448, .label = text::map_lorvan::kMainland, .miniature = true}}},
    }};
    return regions.at(static_cast<int>(region) - 1);
}

Point chapterPlace(int chapter) {
    // Chapters are numbered through all regions, not afresh in each: chapter 9 is the first point
    // of the second row, 725, 555.
    return kPlaces.at(chapter - 1);
}

}  // namespace brimhold::lobbies
