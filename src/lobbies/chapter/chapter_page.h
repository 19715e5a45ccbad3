// One chapter of the story, and the place that its battles come back to.
#pragma once

#include <vector>

#include "common/flows/raid_list.h"
#include "common/flows/sweep.h"
#include "data/player/progress.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold::lobbies {

class ChapterPage : public Page, public SweepListener {
public:
    ChapterPage(Game& game, route::Dungeon entry);

    void create() override;
    void enter() override;
    void exit() override;
    void overlayOpened() override;
    void overlayClosed() override;

    void instantlyGaintBoss(const RaidBoss& raidBoss, int chapter) override;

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
    void openRaidList(std::optional<route::RaidResult> result);
    void viewBoss(const RaidBoss& boss);
    void attack(const RaidBoss& boss, bool bomb);
    int openChapters() const { return static_cast<int>(chapters_.size()); }

    // What a battle left in it is cleared once it has been shown.
    route::Dungeon entry_;
    int chapter_;
    std::vector<OpenChapter> chapters_;
    Canvas background_;
    Canvas controls_;
    Handle<Node> newItemMark_;
    Handle<Node> materialPointer_;
};

}  // namespace brimhold::lobbies
