// One attempt on a raid boss, whose HP all who attack it share. What counts is the damage.
#pragma once

#include "battle/scene/battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class CounterBox;

class RaidBattlePage : public BattlePage {
public:
    RaidBattlePage(Game& game, const route::BattleRaid& params);

    void getDmg(double totalDmg) override;

private:
    bool readRecord() override;
    void onMissingRecord() override;
    void setUpSides() override;
    void open() override;
    void finish(Outcome outcome) override;
    void leaveForLobby() override;

    void addNamePlate();
    void dropBombs();
    int strikeBosses();
    void showResult(bool won, std::int64_t damage);
    void retry(bool bomb);
    void leave(bool defeated);

    route::BattleRaid params_;
    RaidRecord record_;

    const combat::Unit* boss_ = nullptr;
    double bombTotal_ = 0;
    Canvas namePlate_;
    Handle<CounterBox> damageBox_;
};

}  // namespace brimhold::battle
