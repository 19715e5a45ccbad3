/*
 * Plays a basic attack from the choice of a target to the end of the turn. basicAttack picks the
 * course: a melee unit runs up, strikes and runs home, a Spell unit throws the ball, and the
 * others shoot. Each course is a chain of callbacks leading to finishAttack, which ends the turn
 * or hands it to counterAttack, whose own chain then ends it. The callbacks hold the units by
 * reference, so both must outlive the chain.
 */
#include "proto/rules/vitals.h"
#include "proto/units/unit.h"
#include "texts/battle.h"

namespace brimhold::proto {
namespace {

constexpr float kMeleeGap = 80;
constexpr Millis kBallPumpInterval = 15;
constexpr Millis kBallStartDelay = 300;
constexpr Millis kBallAfterDelay = 200;

// A miss shows on the target.
bool hits(const Unit& attacker, Unit& target) {
    const bool missed = rollMiss(attacker, target, attacker.ground().chance);
    if (missed) {
        target.view().showMiss();
    }
    return !missed;
}

// Only a strike in close combat gets the bonus of the attacker's effects.
void dealBareDamage(const Unit& attacker, Unit& target) {
    damageHP(target, blowOf(attacker, attacker.max_damage));
}

void landShot(const Unit& attacker, Unit& target) {
    if (hits(attacker, target)) {
        dealBareDamage(attacker, target);
        target.hitFx(attacker);
    }
}

// The damage is dealt at once, and the flashes wait for the weapon.
void strike(Unit& attacker, Unit& target, Action onEnd) {
    // Comes before the roll, so a miss costs the same. Melee counters pass through here too, so it
    // then applies to the defender.
    removeACP(attacker);
    if (hits(attacker, target)) {
        attacker.view().flashWeapon();
        target.view().flashHit();
        // With max_damage 100 and an effect bonus of 20 the blow is made from 120, where
        // dealBareDamage would use 100.
        damageHP(target, blowOf(attacker, attacker.max_damage + attacker.buffeffects.max_damage));
        target.hitFx(attacker);
    }
    // Stands outside the branch because a miss must also play its swing and go on to onEnd, or the
    // turn would never end.
    attacker.swing(std::move(onEnd));
}

void runStrikeAndReturn(Unit& attacker, Unit& target, const Action& onHome) {
    const Action runHome = [&attacker, onHome] {
        attacker.moveTo(attacker.initPos, [&attacker, onHome] {
            // The unit is back at rest before onHome, which may start a counter-attack or end the
            // turn.
            attacker.idle();
            onHome();
        });
    };
    attacker.dashAt(target, kMeleeGap,
                    [&attacker, &target, runHome] { strike(attacker, target, runHome); });
}

void shoot(Unit& attacker, const Action& onShot) {
    // The shot lands when the swing ends, unlike strike, which deals its damage before the swing.
    attacker.swing([&attacker, onShot] {
        attacker.idle();
        onShot();
    });
}

void throwBall(Unit& attacker, Unit& target, Action onHit, Action onDone) {
    // The ball's start delay and the swing begin together. It is the ball that carries the turn
    // on, through onDone; the end of the swing merely puts the shooter at rest.
    attacker.ground().magicball_function({.target = &target,
                                          .shooter = &attacker,
                                          .pumpInterval = kBallPumpInterval,
                                          .onHit = std::move(onHit),
                                          .startDelay = kBallStartDelay,
                                          .onDone = std::move(onDone),
                                          .afterDelay = kBallAfterDelay});
    attacker.swing([&attacker] { attacker.idle(); });
}

void meleeCounterAttack(Unit& defender, Unit& attacker) {
    // Passed as onHome, so the turn ends once the defender is back in its place.
    runStrikeAndReturn(defender, attacker, defender.ground().stageTurnEndFunc);
}

// This and the next cannot miss.
void rangeCounterAttack(Unit& defender, Unit& attacker) {
    // The effect of the hit shows at once, and the damage follows at the end of the swing.
    attacker.hitFx(defender);
    shoot(defender, [&defender, &attacker] {
        dealBareDamage(defender, attacker);
        defender.ground().stageTurnEndFunc();
    });
}

void spellCounterAttack(Unit& defender, Unit& attacker) {
    const auto onHit = [&defender, &attacker] {
        dealBareDamage(defender, attacker);
        attacker.hitFx(defender);
    };
    throwBall(defender, attacker, onHit, defender.ground().stageTurnEndFunc);
}

void counterAttack(Unit& defender, Unit& attacker) {
    defender.view().shout(text::battle::kCounterattack);
    defender.aimAt(attacker);
    // Whatever is neither Spell nor Gun answers in close combat.
    if (defender.attack_type == AttackType::Spell) {
        spellCounterAttack(defender, attacker);
    } else if (defender.attack_type == AttackType::Gun) {
        rangeCounterAttack(defender, attacker);
    } else {
        meleeCounterAttack(defender, attacker);
    }
}

// A target that the attack has felled does not answer.
void finishAttack(Unit& attacker, Unit* target) {
    attacker.attackready = false;
    // A counter-attack ends the turn itself and does not come back here, so it cannot be countered
    // in turn.
    if (target && target->live && target->counterChance) {
        counterAttack(*target, attacker);
    } else {
        attacker.ground().stageTurnEndFunc();
    }
}

void meleeAttack(Unit& attacker, Unit& target) {
    // The answer waits until the attacker is home, so a melee defender dashes at it there.
    runStrikeAndReturn(attacker, target, [&attacker, &target] { finishAttack(attacker, &target); });
}

void rangeWeaponAttack(Unit& attacker, Unit& target) {
    removeACP(attacker);
    shoot(attacker, [&attacker, &target] {
        landShot(attacker, target);
        finishAttack(attacker, &target);
    });
}

void rangeSpellAttack(Unit& attacker, Unit& target) {
    removeACP(attacker);
    throwBall(
        attacker, target, [&attacker, &target] { landShot(attacker, target); },
        [&attacker, &target] { finishAttack(attacker, &target); });
}

}  // namespace

void basicAttack(Unit& attacker) {
    Battleground& ground = attacker.ground();
    Fighter* chosen = attackTarget(attacker, ground.roster, ground.chance);
    if (!chosen) {
        // Even without a target the turn has to end, or the battle would wait for this unit.
        finishAttack(attacker, nullptr);
        return;
    }
    Unit& target = unitOf(*chosen);
    // Must come before the attack: hitFx reads the direction set here, and stepMove needs the
    // target to change rows.
    attacker.aimAt(target);
    if (isMelee(attacker.attack_type)) {
        meleeAttack(attacker, target);
    } else if (attacker.attack_type == AttackType::Spell) {
        rangeSpellAttack(attacker, target);
    } else {
        rangeWeaponAttack(attacker, target);
    }
}

}  // namespace brimhold::proto
