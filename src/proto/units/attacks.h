// A unit's basic attack, and the counter-attack by which its target may answer. An answered attack
// leaves it to the one who answers to end the turn.
#pragma once

namespace brimhold::proto {

class Unit;

void basicAttack(Unit& attacker);

}  // namespace brimhold::proto
