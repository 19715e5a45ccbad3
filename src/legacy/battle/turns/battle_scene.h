// What the turn-based engine asks of the scene that drives it. See docs/dormant.md.
#pragma once

#include <vector>

#include "combat/battle_scene.h"
#include "legacy/battle/rules/records.h"

namespace brimhold::legacy::battle {

class Unit;

class BattleScene {
public:
    virtual ~BattleScene() = default;

    // The living units of the side opposite, by ascending slot.
    virtual std::vector<Unit*> getTarget(Side side) = 0;
    // The side's skill gauge, which the scene fills and a cast empties. It may run past full.
    virtual combat::SideDelay getDelay(Side side) = 0;
    virtual void set_delay(Side side) = 0;

    // A skill was queued; a cast begins.
    virtual void skillWaitView(const Skill& skill, Side side) = 0;
    virtual void skillInfo(const Skill& skill) = 0;
    // Comes every frame for every unit, to refresh its buttons.
    virtual void skillBar(Unit& unit) = 0;
    virtual void shake(combat::Shake shake) = 0;
    // Restack the units, so that the lower stand before the higher.
    virtual void unitSort() = 0;

    // Both come at a death, the second only while the engine runs. When a side has lost, the scene
    // stops the engine.
    virtual void dropItem(Unit& unit) = 0;
    virtual void checkBattle() = 0;
};

}  // namespace brimhold::legacy::battle
