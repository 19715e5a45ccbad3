// A hero or a monster on the field: the fighter of the rules, with its figure and its frame step.
#pragma once

#include <vector>

#include "combat/particles.h"
#include "combat/presentation/look_stage.h"
#include "combat/presentation/status_visuals.h"
#include "combat/rules/fighter.h"
#include "combat/rules/turn_queue.h"
#include "combat/rules/vitals.h"
#include "combat/units/unit_view.h"

namespace brimhold::combat {

class Coins;
class CombatEngine;

struct UnitOptions {
    CombatStats data;  // With the HP and MP that it starts with. Its gauge is drawn by lot.
    Side side = Side::Player;
    int num = 1;  // Heroes by slot from 1, enemies 100 times their place.
    StatType statType = StatType::Ordinary;
    Point home{};  // It starts there; move its view() for an entrance.
    float scale = 1;
    bool isAuto = false;
    double drop_gold = 0;
    double hp = 1;  // How full the world boss's bar is drawn. Damage does not move it.
};

struct StatChange {
    Vital type = Vital::Hp;
    double p = 0;       // The loss; negative for a gain. A change of 0 costs one point.
    bool view = true;   // Shows a number.
    bool plus = false;  // These two enlarge the number.
    bool cri = false;
    Action fc{};  // Runs when the number has risen, or at once when none is shown.
};

class Unit final : public Fighter, public Actor {
public:
    // Scenes make units through CombatEngine::set().
    Unit(CombatEngine& engine, UnitOptions options);
    Unit(const Unit&) = delete;
    Unit& operator=(const Unit&) = delete;

    // Every fighter that the engine hands to the rules is a unit.
    static Unit& of(Fighter& fighter) { return static_cast<Unit&>(fighter); }

    CombatEngine& engine() const { return engine_; }
    UnitView& view() const override { return *view_; }
    bool isAlive() const override { return live; }
    float imageWidth() const override { return view_->imageWidth(); }
    Side team() const override { return side; }
    ParticleGroup& hitEffectGroup() const override { return *hitEffectGroup_; }
    void strikePose(Pose pose) override { view_->ani(pose); }

    // The frame step, which the engine calls.
    void update();

    // Queues a skill of this unit that the player has tapped. False when the unit is dead, stunned
    // or silenced, and nothing was queued.
    bool clickSkill(BattleSkill& skill);
    void getSuddenDeathDamage(SuddenDeath phase) { nerf = phase; }

    // Every hit, heal and tick changes HP and MP through this.
    void setStat(StatChange change);
    // Call this after changing `data.s_hp` directly: it redraws the bars and lets the unit die.
    void updateStat();

    // Call this after adding or removing effects: it rebuilds their icons and drops the visuals of
    // those that are gone.
    void buffCheck();
    // Starts a visual that lasts as long as that effect. Without the effect it does nothing.
    void showStatusVisual(EffectId effect, const StatusLook& look);

    // Leaves the field without dying.
    void dismiss();

    Point home;  // Where it returns after acting.
    // 1 plus the hits taken since its last full step, which staggers their numbers.
    int attacknum = 1;

private:
    struct LinkedVisual {
        EffectId effect;
        Handle<StatusVisual> visual;
    };

    bool startTurn();
    void stepLooks();
    void fullStep();
    void enrageWhenDue();
    void regenerate();
    void stepActiveEffects();
    bool fireQueuedSkill();
    void checkSkill();
    void unitDead();

    CombatEngine& engine_;
    Handle<UnitView> view_;
    Handle<Coins> goldGroup_;
    Handle<ParticleGroup> hitEffectGroup_;
    std::vector<LinkedVisual> visuals_;
    double dropGold_;
    double breath_;
    int myturn_ = 0;  // The turn of its last full step.
};

}  // namespace brimhold::combat
