// The rain of bombs before a fight: on a raid boss, or from a castle's wall on its attackers.
#pragma once

#include <functional>
#include <vector>

#include "combat/rules/codes.h"
#include "engine/geometry.h"
#include "engine/time/task.h"

namespace brimhold::combat {
class CombatEngine;
class Unit;
}  // namespace brimhold::combat

namespace brimhold::battle {

// A figure that rises from a blast.
struct BombHit {
    int damage = 0;
    Point from;
};

// Places are in the coordinates of the field.
struct BombOptions {
    Point launchPoint;
    Box targetArea;
    combat::Side struck = combat::Side::Enemy;
    // Deals the damage of the bomb that has burst at that place.
    std::function<std::vector<BombHit>(Point at)> strike;
    Action onOver;  // A while after the last bomb, whoever is left.
};

// The bombs are on their way at once.
void addBombAttack(combat::CombatEngine& engine, BombOptions options);

// No defence counts against a bomb, and it may kill.
void takeBombDamage(combat::Unit& unit, int damage);

}  // namespace brimhold::battle
