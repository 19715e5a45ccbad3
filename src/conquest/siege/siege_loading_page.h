// Shows the loading panel for a moment, and then a siege battle. Nothing in the game opens it: the
// battle has a loading panel of its own.
#pragma once

#include "shell/page.h"
#include "shell/routes/conquest.h"

namespace brimhold::conquest {

class SiegeLoadingPage : public Page {
public:
    SiegeLoadingPage(Game& game, route::CtfBattleSwitch params);

    void create() override;
    void enter() override;

private:
    route::CtfMonsterBattle battle_;
};

}  // namespace brimhold::conquest
