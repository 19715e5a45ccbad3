// A fight in the guardian ruins: nine heroes against a golem, for experience and materials.
#pragma once

#include "battle/api.h"
#include "battle/nine/nine_battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class RuinsBattlePage : public NineBattlePage {
public:
    RuinsBattlePage(Game& game, route::SingleRaidBattle params);

    void getDmg(double totalDmg) override;
    combat::GolemSkill* getGolemSkill() override;
    void dropItem(combat::Unit& /*unit*/) override {}

private:
    void setUpFoe() override;
    void stepMode() override;
    void finish(Outcome outcome) override;
    void leaveForLobby() override;

    void addGolemSkill();
    void celebrate(const RuinsReply& reply);
    void showResult(std::optional<std::vector<Reward>> rewards);
    void retry();

    route::SingleRaidBattle params_;
    Handle<combat::GolemSkill> golemSkill_;
};

}  // namespace brimhold::battle
