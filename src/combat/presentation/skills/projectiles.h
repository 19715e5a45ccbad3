// What flies at one target of a cast. Each function calls `arrived` once, when the skill is there.
#pragma once

#include "engine/time/task.h"

namespace brimhold::combat {

class Actor;
class SkillStage;

void sendEmbers(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendSleet(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendArrow(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendTwister(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendStone(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendMeteor(SkillStage& stage, Actor& caster, Actor& target, Action arrived);
void sendSwords(SkillStage& stage, Actor& caster, Actor& target, Action arrived);

// The x just beyond the edge of the screen behind that unit's side.
float offStageBehind(const SkillStage& stage, const Actor& unit, float margin);

}  // namespace brimhold::combat
