// What the golem's four effects share: a charge and a release, each on its own clock.
#pragma once

#include "combat/presentation/golem_skill.h"

namespace brimhold::combat {

// As it stands it shows nothing, which serves a golem that has none of the four skills.
class PhasedSkill : public GolemSkill {
public:
    explicit PhasedSkill(CombatEngine& engine);

    void setfloorgroup(Group& /*floor*/) override {}
    void setTarget(const std::vector<Unit*>& /*units*/) override {}
    void launch(double length) final;
    void explode(double length) final;
    void update(double step) final;

protected:
    static constexpr std::size_t kMostTargets = 9;

    virtual void beginCharge(double /*length*/) {}
    virtual void beginRelease(double /*length*/) {}
    // `progress` runs from 0 to just below 1. A charge that is over keeps its last look.
    virtual void showCharge(float /*progress*/) {}
    virtual void showRelease(float /*progress*/) {}
    virtual void endRelease() {}
    // Comes last in every update, whatever the phase.
    virtual void stepParts() {}

    bool isIdle() const { return phase_ == Phase::Idle; }
    // The time units of the present update.
    double dt() const { return dt_; }

    CombatEngine& engine_;

private:
    enum class Phase { Idle, Charge, Release };

    void enter(Phase phase, double length);

    Phase phase_ = Phase::Idle;
    double clock_ = 0;
    double length_ = 0;
    double dt_ = 0;
};

Handle<GolemSkill> getMudWave(CombatEngine& engine, Group& parent);
Handle<GolemSkill> getLightning(CombatEngine& engine, Group& parent);
Handle<GolemSkill> getSoulBurn(CombatEngine& engine, Group& parent);
Handle<GolemSkill> getEMP(CombatEngine& engine, Group& parent);

}  // namespace brimhold::combat
