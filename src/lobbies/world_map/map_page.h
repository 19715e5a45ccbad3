// One region of the world map, where the player picks a chapter.
#pragma once

#include <vector>

#include "data/player/progress.h"
#include "shell/env.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold::lobbies {

// Declared only, because this header uses signposts by reference. Code that looks inside one needs
// regions.h.
struct Signpost;

class MapPage : public Page {
public:
    // The type of the route alone picks the region, so the route's value is left unnamed and
    // unread.
    MapPage(Game& game, route::Map) : Page(game), region_(MapRegion::Mainland) {}
    MapPage(Game& game, route::MapDesert) : Page(game), region_(MapRegion::Desert) {}
    MapPage(Game& game, route::MapLorvan) : Page(game), region_(MapRegion::Lorvan) {}

    void create() override;
    void enter() override;
    void exit() override;

private:
    Canvas addMarker(const Canvas& markers, int chapter);
    bool isListed(int chapter) const;
    void openChapter(int chapter);
    void openChapterWithFlourish(int chapter, const Canvas& marker);
    void playUnlock(int chapter, const Canvas& marker);
    void announce(int chapter);
    void addSignpost(const Signpost& signpost);
    void follow(const Signpost& signpost);

    MapRegion region_;
    // Filled in create(), with chapter n at index n - 1.
    std::vector<OpenChapter> chapters_;
    // Set in create() and read again in enter(), which marks the chapter as seen.
    std::optional<int> unlocking_;  // The new chapter whose show plays.
};

}  // namespace brimhold::lobbies
