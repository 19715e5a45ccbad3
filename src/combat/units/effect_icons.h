// The row of icons above a unit: one for each active effect, darkened as its time runs out.
#pragma once

#include <vector>

#include "combat/rules/active_effect.h"
#include "engine/display/group.h"

namespace brimhold::combat {

class CombatEngine;

class EffectIcons : public Group {
public:
    EffectIcons(CombatEngine& engine, StatType statType, Point position);

    void rebuild(const std::vector<ActiveEffect>& effects);
    // For the same effects as at the last rebuild().
    void showTimeLeft(const std::vector<ActiveEffect>& effects);

private:
    CombatEngine& engine_;
    StatType statType_;
    std::vector<Handle<Node>> covers_;
};

}  // namespace brimhold::combat
