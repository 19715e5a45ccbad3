// The effects of the golem's four great skills, which are drawn across the whole field: a charge
// and a release, each on its own clock. The scene makes one and steps it; the engine starts its
// phases. Times are frames at battle speed 1.
#pragma once

#include <vector>

#include "engine/display/group.h"

namespace brimhold::combat {

class CombatEngine;
class Unit;

// As it stands it shows nothing, which serves a golem that has none of the four skills.
class GolemSkill : public Group {
public:
    explicit GolemSkill(CombatEngine& engine);

    // Builds the parts that lie behind the units.
    virtual void setfloorgroup(Group& /*floor*/) {}
    void update(double step);

    // The golem starts the skill: first its targets, at most nine, then the charge.
    virtual void setTarget(const std::vector<Unit*>& /*units*/) {}
    void launch(double length);
    // The blow lands.
    void explode(double length);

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
// The one of that skill number.
Handle<GolemSkill> newGolemSkill(CombatEngine& engine, Group& parent, int s_skill);

}  // namespace brimhold::combat
