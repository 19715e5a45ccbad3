// A hit on a unit, applied and shown, and the accessory specials that blows set off.
#pragma once

#include "combat/presentation/presentation.h"
#include "combat/rules/hit.h"
#include "combat/units/unit.h"

namespace brimhold::combat {

// `onSettled` always runs: when the number has risen or the shield is gone, or at once when neither
// shows.
void hit(Unit& target, const Hit& hit, Action onSettled = {});

// Tries those of the owner's specials that have this trigger, as long as `other`, the unit that
// strikes or is struck, lives.
void specialAttackCheck(Unit& owner, SpecialTrigger trigger, const Unit& other);

SkillLook lookOf(const SkillSpec& skill);
// The status visual of an effect that no cast made goes by an image number alone.
StatusLook statusLookOf(int image, const StatCodes& codes);

}  // namespace brimhold::combat
