// The arena's lobby: the season's ranking, the player's own place and team, and the way to battle.
#pragma once

#include "formation/rules/arena_rules.h"
#include "shell/page.h"

namespace brimhold::formation {

class ArenaRanking;
class StandingPanel;

class ArenaPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void overlayOpened() override;
    void overlayClosed() override;

    // Fetches the ranks anew, and leaves the rest of the page as it is.
    void refreshRanking();

private:
    void load();
    void show(const ArenaStandings& standings);
    void announceLastSeason(int rank);
    void showRanking();
    void showStanding();
    void watchSeason();
    void battle();
    void goHome();

    ArenaStandings standings_;
    SeasonWatch season_;
    Canvas content_;
    Canvas team_;
    Handle<ArenaRanking> ranking_;
    Handle<StandingPanel> standing_;
    Task watch_;
};

}  // namespace brimhold::formation
