// The course of a skill's cast, from its icon to the end of the turn.
#pragma once

namespace brimhold::proto {

class Unit;

// Casts the slot that the unit is ready for. The gauge stays as it is.
void skillCast(Unit& caster);

}  // namespace brimhold::proto
