// The damage race against the world boss, which nine heroes fight for as long as they last.
#pragma once

#include "battle/api.h"
#include "battle/nine/nine_battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class WorldBossBattlePage : public NineBattlePage {
public:
    WorldBossBattlePage(Game& game, const route::WorldBossBattle& params);

private:
    void setUpFoe() override;
    void stepMode() override;
    void finish(Outcome outcome) override;
    void leaveForLobby() override;

    void countDown();
    void showResult(std::int64_t score);
    void reportBossGone(int rank);

    route::WorldBossBattle params_;
    Handle<CounterBox> countdownBox_;
};

}  // namespace brimhold::battle
