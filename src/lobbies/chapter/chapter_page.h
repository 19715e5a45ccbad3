// One chapter of the story, and the place that its battles come back to.
#pragma once

#include <vector>

#include "common/flows/raid_list.h"
#include "data/player/progress.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold::lobbies {

// The redraw methods read chapter_ and chapters_ instead of taking them as arguments, so both must
// hold their new values before showBackground or showControls runs.
class ChapterPage : public Page {
public:
    ChapterPage(Game& game, route::Dungeon entry);

    void create() override;
    void enter() override;
    void exit() override;
    void overlayOpened() override;
    void overlayClosed() override;

    // Acts on a raid boss at once, without storing it in news_; other pieces of the news are
    // ignored.
    void hear(const route::ChapterNews& news);

private:
    void showBackground();
    void showControls();
    bool startDesertMovie(int stagesCleared);
    void addHeading(const Canvas& parent);
    void addWaysOut(const Canvas& parent);
    void turnTo(int chapter);
    void openStage(int stage);
    void goToMap();
    void handleReturn();
    void instantlyGaintBoss(const Json& raidBoss);
    void openRaidList(std::optional<route::RaidResult> result);
    void viewBoss(const RaidBoss& boss);
    void attack(const RaidBoss& boss, bool bomb);
    int openChapters() const { return static_cast<int>(chapters_.size()); }

    int chapter_;
    route::ChapterNews news_;  // Each piece is cleared once it has been shown.
    // Empty until the wait in enter is over, so openChapters() gives 0 before then.
    std::vector<OpenChapter> chapters_;
    Canvas background_;
    // Empty until the first showControls. Overlay calls and hear can come earlier, which is why
    // they test it.
    Canvas controls_;
    // Lies inside controls_ and is made anew with them.
    Handle<Node> newItemMark_;
    Handle<Node> materialPointer_;
};

}  // namespace brimhold::lobbies
