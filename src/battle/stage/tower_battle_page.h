// The battle for one floor of the Hero Tower.
#pragma once

#include "battle/api.h"
#include "battle/stage/rounds_battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class TowerBattlePage : public RoundsBattlePage {
public:
    TowerBattlePage(Game& game, const route::HeroTopBattle& params);

private:
    void setUpSides() override;
    void win() override;
    void lose() override;
    void leaveForLobby() override;

    void celebrate(const WinReply& reply);
    void showWinPopup(std::optional<int> nextAp);
    void showLosePopup();
    // `next` is the floor that the left button leads to; without it only the way back shows.
    void addButtons(const Canvas& frame, float y, TextId label,
                    std::optional<route::MovepageScene::Tower> next);

    route::HeroTopBattle params_;
};

}  // namespace brimhold::battle
