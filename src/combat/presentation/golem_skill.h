// The effects of the golem's four great skills, which are drawn across the whole field. The scene
// makes one and steps it; the engine starts its phases. Times are frames at battle speed 1.
#pragma once

#include <vector>

#include "engine/display/group.h"

namespace brimhold::combat {

class CombatEngine;
class Unit;

class GolemSkill : public Group {
public:
    // Builds the parts that lie behind the units.
    virtual void setfloorgroup(Group& floor) = 0;
    virtual void update(double step) = 0;

    // The golem starts the skill: first its targets, at most nine, then the charge.
    virtual void setTarget(const std::vector<Unit*>& units) = 0;
    virtual void launch(double length) = 0;
    // The blow lands.
    virtual void explode(double length) = 0;
};

// Adds the effect of that skill number to `parent`. Any other skill gets one that does nothing.
Handle<GolemSkill> newGolemSkill(CombatEngine& engine, Group& parent, int s_skill);

}  // namespace brimhold::combat
