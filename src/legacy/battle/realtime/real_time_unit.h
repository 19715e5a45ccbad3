// A unit of the real-time prototype. It searches for an enemy, approaches it, and stands and
// strikes while the enemy is within its reach. It can choose a skill, but skills do nothing.
#pragma once

#include "legacy/battle/realtime/real_time_engine.h"
#include "legacy/battle/rules/blows.h"
#include "legacy/battle/view/bars.h"
#include "legacy/battle/view/combatant.h"
#include "legacy/battle/view/debris.h"

namespace brimhold::legacy::battle {

class RealTimeUnit final : public Combatant {
public:
    RealTimeUnit(RealTimeEngine& engine, UnitData record, Side side, int num, UnitType unitType);

    // Once a frame, for the dead too.
    void update();
    void updateStat() override;
    // `dmg` is negative for damage. A skill's hit differs only in that it leaves no slash.
    void hit(double dmg, const RealTimeUnit& attacker, BlowKind kind = BlowKind::Normal);

    // Chooses the skill that waits. The engine never does so by itself.
    void checkSkill();
    // The targets that the skill would have. Nobody outside an attack's animation.
    std::vector<RealTimeUnit*> useSkill(const Skill& skill);

    void blood() override { debris_->blood(side, {}); }
    void boom(Boom kind) { debris_->boom(kind, {}); }
    float imageWidth() const override;

    const UnitType unitType;
    RealTimeUnit* target = nullptr;
    std::optional<Skill> skillWait;
    bool attacking = false;  // From when the target came within reach until it is dropped.
    bool isStop = false;     // Must not walk.
    bool isMotion = false;   // Between the start of the attack's animation and its blow.

private:
    void stepEffects();
    // True when the gauge is full.
    bool stepGauge();
    void findTarget();
    // These three need a target.
    void run();
    void moveUnit();
    void motion();
    void attack();
    bool reachesTarget() const;
    void faceTarget();
    void wave();
    void unitDead();

    RealTimeEngine& engine_;
    Handle<Circle> range_;
    Handle<Circle> contact_;
    std::optional<Bar> hpBar_;
    std::optional<Bar> mpBar_;
    std::optional<Debris> debris_;
    int gi_ = 1;  // Counts the updates, for the steady MP gain.
};

// How a blow shows and sounds.
void showBlow(RealTimeEngine& engine, const RealTimeUnit& target, const RealTimeUnit& attacker,
              BlowKind kind, const Outcome& outcome);

}  // namespace brimhold::legacy::battle
