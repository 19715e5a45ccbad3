// What a blow leaves on the unit that it strikes: sparks, rays, weapon marks, puffs and the shield.
#pragma once

#include "combat/units/unit.h"

namespace brimhold::combat {

enum class Burst {
    ComboLanding,
    Gunshot,
    ComboStrike,  // Behind the attacker.
    Damage,
    Block,
};

void hitAddEffect(Unit& unit, Burst kind);
// Three rays in the colours of the attacker's job.
void commonHitFx(Unit& target, Job attackerJob);
// The mark of a basic attack.
void showWeaponMark(Unit& target, AttackType type);

void showComboPuff(Unit& target);
void showBoostPuff(Unit& target);
// What a giant's blow raises at the target's feet.
void showGroundDust(Unit& target);
// The reflected share of a blow on its way back.
void showReflection(Unit& target, Unit& attacker);
void showShield(Unit& target, Action onEnd);

}  // namespace brimhold::combat
