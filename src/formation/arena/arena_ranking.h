// The lobby's list of the season's best, with the button that tells what each rank earns.
#pragma once

#include "common/widgets/tap_list.h"
#include "formation/rules/arena_rules.h"

namespace brimhold::formation {

class ArenaRanking : public Widget {
public:
    explicit ArenaRanking(Game& game);

    // A tap on a row opens that player's heroes. After the season a note stands in place of the
    // rows. The list stays where the player has scrolled it.
    void show(const ArenaStandings& standings, bool seasonOver);

private:
    void addRow(const ArenaStandings::Ranked& player);

    std::vector<ArenaStandings::Bracket> rewards_;
    Handle<TapList> list_;
    Handle<Text> countingNote_;
};

}  // namespace brimhold::formation
