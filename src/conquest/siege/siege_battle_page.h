// The battle for a castle: the player's party against its garrison of heroes or monsters, under
// the bombs of its wall. It plays by itself from beginning to end.
#pragma once

#include "battle/scene/battle_page.h"
#include "battle/scene/bomb_attack.h"
#include "conquest/siege/garrison.h"
#include "conquest/siege/siege_rules.h"
#include "shell/routes/conquest.h"

namespace brimhold::battle {
class SuddenDeathGauge;
}

namespace brimhold::conquest {

class SiegeBattlePage : public battle::BattlePage {
public:
    SiegeBattlePage(Game& game, route::CtfMonsterBattle params);

private:
    bool readRecord() override;
    std::vector<UnitImage> unitImages() const override { return params_.images; }
    void setUpSides() override;
    void open() override;
    void awaitStart(Millis bannerTime, Action start) override;
    double delayStep() const override { return gaugeSpeed_; }
    void finish(battle::Outcome outcome) override;
    void leaveForLobby() override;

    void faceTheWall();
    void dropBombs();
    std::vector<battle::BombHit> strikeAttackers(const ConquerWallSpec& bombs);
    // Without a castle, the siege was lost.
    void showResult(const std::optional<FallenCastle>& castle);
    void addGainLine(const FallenCastle& castle, SiegeResult result);

    route::CtfMonsterBattle params_;
    Lineup attackers_;
    Garrison garrison_;
    double gaugeSpeed_ = 0;
    Canvas nameTag_;
    Handle<battle::SuddenDeathGauge> suddenDeath_;
    Canvas result_;
};

}  // namespace brimhold::conquest
