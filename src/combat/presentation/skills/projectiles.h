// What flies at one target of a cast. Each function calls `arrived` once, when the skill is there.
#pragma once

#include "engine/time/task.h"

namespace brimhold::combat {

class Unit;

void sendEmbers(Unit& caster, Unit& target, Action arrived);
void sendSleet(Unit& caster, Unit& target, Action arrived);
void sendArrow(Unit& caster, Unit& target, Action arrived);
void sendTwister(Unit& caster, Unit& target, Action arrived);
void sendStone(Unit& caster, Unit& target, Action arrived);
void sendMeteor(Unit& caster, Unit& target, Action arrived);
void sendSwords(Unit& caster, Unit& target, Action arrived);

// The x just beyond the edge of the screen behind that unit's side.
float offStageBehind(const Unit& unit, float margin);

}  // namespace brimhold::combat
