// What a skill's button shows, and whether a tap on it may cast.
#pragma once

#include "combat/battle_scene.h"
#include "combat/rules/fighter.h"

namespace brimhold::battle {

struct SkillState {
    bool usable = false;
    bool combo = false;       // A cast now would be followed by a combo strike.
    double coverPercent = 0;  // How much of the icon its cooldown hides.
};

SkillState skillState(const BattleSkill& skill, const combat::Fighter& hero,
                      const combat::SideDelay& delay);

// How much of every icon the side's delay hides.
double delayCoverPercent(const combat::SideDelay& delay);

}  // namespace brimhold::battle
