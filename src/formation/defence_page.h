// The editor of the arena's defence team, which it registers with the server.
#pragma once

#include "formation/four_slot_page.h"

namespace brimhold::formation {

class DefencePage : public FourSlotPage {
public:
    DefencePage(Game& game, const route::BattlePosition& /*route*/)
        : FourSlotPage(game, false), evolves_(true) {}
    DefencePage(Game& game, const route::BattlePositionArena& route)
        : FourSlotPage(game, route.fromRaidList), evolves_(false) {}

    // The start of a battle, which no button offers.
    void startWithKeptParty(int chapter, int stage);

private:
    void addEditor(const Canvas& window) override;
    void save();
    void showSaved();

    bool evolves_;  // Otherwise it knows nothing of evolution.
};

}  // namespace brimhold::formation
