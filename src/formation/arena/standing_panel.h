// The bar at the foot of the arena's lobby: rank, score, the time left and the two buttons.
#pragma once

#include "data/player/price.h"
#include "formation/rules/arena_rules.h"
#include "shell/toolkit/widget.h"

namespace brimhold::formation {

inline constexpr Price kArenaPrice{Currency::Bp, 1};

class StandingPanel : public Widget {
public:
    // One of the next two fills it.
    StandingPanel(Game& game, Action onEditTeam);

    void showSeason(const ArenaStandings::Own& own, Action onBattle);
    void showSeasonOver();

    void showTimeLeft(std::int64_t seconds);

private:
    Canvas countdown_;
    std::int64_t shownMinutes_ = -1;
};

}  // namespace brimhold::formation
