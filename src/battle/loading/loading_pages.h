// The two pages that bridge one screen and the next behind the loading panel.
#pragma once

#include "shell/page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

// Starts another battle, or reloads a lobby.
class BattleLoadingPage : public Page {
public:
    BattleLoadingPage(Game& game, route::MovepageScene params);

    void create() override;
    void enter() override;

private:
    void goOn();
    void leaveForLobby();

    route::MovepageScene params_;
    route::LoadingPick pick_;
};

// Leads to the place where a material is found.
class PlainLoadingPage : public Page {
public:
    PlainLoadingPage(Game& game, const route::MovepageScene2& params);

    void create() override;
    void enter() override;

private:
    route::MovepageScene2 params_;
};

}  // namespace brimhold::battle
