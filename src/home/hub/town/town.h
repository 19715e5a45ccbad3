// The six buildings: where they are tapped, their name plates and locks, and the marks beside them.
#pragma once

#include <vector>

#include "home/hub/town/unlock_show.h"
#include "shell/toolkit/widget.h"

namespace brimhold::home {

class Town : public Widget {
public:
    explicit Town(Game& game);

    // Shows each building open or locked. That of the chapter `justOpened` waits for its show.
    void showLocks(int justOpened);
    // `then` runs when the show is over and the player has closed its messages; or at once, if no
    // building opens with that chapter.
    void playOpening(int justOpened, Action then);
    // Refreshes the mark that says that a hero can be hired.
    void employCheck();

private:
    struct Site;

    void addSite(const Site& site);
    void visit(const Site& site);

    int openChapters_;
    // In the order of the sites.
    std::vector<BuildingSigns> signs_;
    Handle<Image> heroHallPlate_;
    Handle<Image> employNew_;
};

}  // namespace brimhold::home
