// What the guardian ruins and the world boss share: nine heroes against one foe, whose skills come
// from the offer bar, under drifting ash and with a count of the damage.
#pragma once

#include "battle/rules/skill_offers.h"
#include "battle/scene/battle_page.h"

namespace brimhold::battle {

class CounterBox;
class SkillOfferBar;

class NineBattlePage : public BattlePage {
public:
    void set_delay(combat::Side side) override;
    void skillBar(combat::Unit& unit) override;
    void getDmg(double totalDmg) override;

protected:
    struct Mode {
        combat::BattleType battleType = combat::BattleType::Stage;
        std::string battlefield;
        std::optional<route::LoadingPick> loading;
        AutoPick autoPick = AutoPick::AtRandom;
    };

    NineBattlePage(Game& game, const Mode& mode);

    bool readRecord() override;
    void setUpSides() final;
    // Calls addFoe(), and adds what else the mode shows.
    virtual void setUpFoe() = 0;
    void open() override;
    void stepMode() override;
    void onDecided() override;
    void applyAuto(bool on) override;

    void addFoe(combat::StatType statType, double hp = 1);

    Enemy foe_;
    Handle<CounterBox> damageBox_;

private:
    Lineup nineLineup() const;
    void addAshAndDust();
    void offerSkills();
    void pickForPlayer();

    AutoPick autoPick_;
    Handle<SkillOfferBar> offers_;
    Task pendingPick_;
};

}  // namespace brimhold::battle
