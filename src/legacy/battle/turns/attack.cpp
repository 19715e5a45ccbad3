/*
 * Plays one normal attack as a chain of timed steps and swaps the roles for a counterattack. No
 * single Attack object lives through the action: a step that has to wait passes a copy of the
 * attack into the callback of the animation it starts. The units are held by reference, so they
 * must outlive the chain. A blow, a dodge and a called-off attack all meet again in turn(), and
 * arriveHome() then either starts the same chain for the target or releases the locks.
 */
#include <cmath>

#include "combat/presentation/sprites.h"
#include "legacy/battle/rules/blows.h"
#include "legacy/battle/rules/effects.h"
#include "legacy/battle/turns/actions.h"
#include "legacy/battle/turns/unit.h"

namespace brimhold::legacy::battle {
namespace {

constexpr Millis kSignTime = 300;
constexpr float kStandOff = 100;
// Pixels a tick.
constexpr double kWalkUpPace = 45;
constexpr double kWalkHomePace = 55;
constexpr double kBoltPace = 60;
constexpr double kBoltScale = 0.6;

constexpr combat::FrameRun kDustRun{kCommonEffectSheet, 25, 4, 400};
constexpr Point kDustOffset{60, 50};

constexpr Point kLightningTop{-10, -300};
constexpr int kRingFlames = 11;
// 75 radians are 11 full turns and about 5.88 radians more, so each flame sits some 23 degrees
// short of the one before it, and the 11 flames span about 228 degrees.
constexpr double kRingStep = 75;  // Radians, which scatter the flames around the ring.
constexpr float kFlameRise = 30;
constexpr combat::StatusLook kBurnLook{.s_skill = 1000, .s_skill_img = 19};

void showLightning(Unit& target) {
    UnitEngine& engine = target.engine();
    const Handle<Image> fork =
        engine.art().frame(target.view(), kCommonEffectSheet, "lighting_02",
                           {.at = kLightningTop, .blend = Blend::Add, .anchor = anchor::kTop});
    const auto fade = [&engine, fork] {
        engine.play(fork, {.alpha = kFaintAlpha, .time = engine.scaled(500)});
    };
    // The fork is anchored at its top, so stretching yScale lengthens it downwards. The fade waits
    // for this tween to end.
    engine.scope().tween(
        fork, {.yScale = 3, .time = engine.scaled(400), .ease = Ease::OutExpo, .onComplete = fade});
}

void showRingOfFire(Unit& target) {
    UnitEngine& engine = target.engine();
    const auto addFlame = [&engine, &target, flame = 0]() mutable {
        const double angle = kRingStep * flame++;
        // The shift of 0.7 between the two angles slants the ring. The first flame, at angle 0,
        // has y = -100 and so a scale of 0.8; at y = 100 the scale would reach 0.
        const Point at{-100 * std::cos(angle - 0.7) * target.facing(), -100 * std::cos(angle)};
        const Look look{.at = at, .scale = (100 - at.y) / 250, .rotation = 10, .blend = Blend::Add};
        engine.play(engine.art().image(target.view(), "images/effect/fireball_004.PNG", look),
                    {.y = at.y - kFlameRise, .alpha = kFaintAlpha, .time = engine.scaled(500)});
    };
    engine.scope().every(0, addFlame, kRingFlames);
}

// The steps of one attack, in their order. Each hands a copy of the attack to whatever leads on.
class Attack {
public:
    Attack(Unit& attacker, Unit& target, bool isAnswer)
        : attacker_(attacker), target_(target), isAnswer_(isAnswer) {}

    void announce() const {
        if (attacker_.isCounter) {
            approach();
        } else {
            showTurnSign(engine_, attacker_.view(), engine_.scaled(kSignTime),
                         then(&Attack::approach));
        }
    }

private:
    // The copy is taken at the moment of binding, so a later change to this attack does not reach
    // the step.
    Action then(void (Attack::*step)() const) const {
        return [attack = *this, step] { (attack.*step)(); };
    }

    // An attacker that is not melee strikes from where it stands. A melee attacker at x = 700
    // whose target is at 300 stops at 400, on the side from which it came.
    void approach() const {
        if (!isMelee(attacker_.data.s_att_type)) {
            attack();
            return;
        }
        // One pixel lower, so that the attacker is drawn over its target.
        const Point offset{attacker_.position().x > target_.position().x ? kStandOff : -kStandOff,
                           1};
        attacker_.body().hold(kWalkPose);
        engine_.fly(attacker_.view(), target_.position() + offset, kWalkUpPace,
                    then(&Attack::attack));

        const float facing = attacker_.facing();
        const Point dust = attacker_.position() + Point{kDustOffset.x * facing, kDustOffset.y};
        playRun(engine_, engine_.effectLayer(), kDustRun,
                {.look = {.at = dust, .scale = {2 * facing, 2}}});
        engine_.ePlay("Chacrater_move");
    }

    void attack() const {
        // The walk has moved the attacker, so the units are restacked before the blow. This is
        // what turns the one pixel offset into standing in front.
        engine_.scene().unitSort();
        if (engine_.edition().sparesTheDead && (engine_.isStopped() || !target_.live)) {
            turn();
            return;
        }
        // The step is const, so the roll goes into a copy. It must be stored before then() copies
        // that in turn, and the bolt and the blow share this one roll.
        Attack rolled = *this;
        rolled.damage_ = attacker_.rollDamage(engine_.chance());
        const bool shoots = attacker_.data.s_att_type == AttackType::Spell;
        attacker_.body().strike(kAttackTimes, engine_.getSpeed(),
                                rolled.then(shoots ? &Attack::shoot : &Attack::resolve));
    }

    void shoot() const {
        const Handle<Image> bolt = engine_.art().image(
            engine_.topLayer(), kBolt, {.at = attacker_.position(), .scale = kBoltScale});
        engine_.fly(*bolt, target_.position(), kBoltPace, [attack = *this, bolt] {
            attack.resolve();
            bolt->remove();
        });
    }

    void resolve() const {
        // One dodge roll covers the blow and its specials. A dodge also costs the attacker its own
        // counter, and the miss leads on to turn() in place of the number that a hit would show.
        if (dodges(target_, attacker_, engine_.chance())) {
            attacker_.isCounter.reset();
            engine_.ePlay("Dodge");
            target_.showMiss(then(&Attack::turn));
            return;
        }
        strike(damage_);
        for (const Special& special : attacker_.data.special) {
            if (special.s_term == Special::kAtEveryHit) {
                fire(special);
            }
        }
    }

    // Every hit sends the attacker home, but only the last of those walks arrives.
    void strike(double dmg) const {
        hit(target_, {.dmg = dmg, .attacker = attacker_, .onNumberGone = then(&Attack::turn)});
    }

    void fire(const Special& special) const {
        if (special.s_effect == Special::Look::Lightning) {
            showLightning(target_);
            strike(special.s_dmg);
        } else if (special.s_effect == Special::Look::RingOfFire) {
            showRingOfFire(target_);
        }
        // This does not depend on the look: whatever s_effect is, an s_con above 0 burns the
        // target. The id from afflict() ties the look to that effect.
        if (special.s_con > 0) {
            target_.addVisual(target_.afflict(burnEffect(special)), kBurnLook);
        }
    }

    void turn() const {
        attacker_.body().hold(kRestPose);
        engine_.fly(attacker_.view(), attacker_.home(), kWalkHomePace, then(&Attack::arriveHome));
    }

    void arriveHome() const {
        const bool isForbidden =
            engine_.edition().shieldForbidsCounter && target_.carriesImage(kShieldImage);
        // Effects stand still during an action, so two units whose blows do nothing would answer
        // each other for ever.
        const bool isIdle = isAnswer_ && target_.data.s_hp.current >= targetsLife_;
        // An answer that leaves its target with no less HP than before, say 80 and still 80, gets
        // no answer back. The locks stay taken while a counterattack follows.
        if (target_.isCounter && target_.live && !isForbidden && !isIdle) {
            const Attack answer(target_, attacker_, true);
            target_.showCounterWord(answer.then(&Attack::announce));
            return;
        }
        engine_.scene().unitSort();
        engine_.release(Lock::Attack);
        engine_.release(Lock::Skill);
    }

    Unit& attacker_;
    Unit& target_;
    bool isAnswer_;  // To the other's attack.
    // Needs attacker_ declared above it, since members are initialized in the order of their
    // declaration.
    UnitEngine& engine_ = attacker_.engine();
    // The initializer runs for a new Attack but not for its copies, so the value from before the
    // blow survives until arriveHome() compares it.
    double targetsLife_ = target_.data.s_hp.current;  // Before the blow.
    double damage_ = 0;
};

}  // namespace

void chooseTarget(Unit& attacker, Unit* target) {
    if (target) {
        Attack(attacker, *target, false).announce();
    } else {
        attacker.engine().release(Lock::Attack);
    }
}

}  // namespace brimhold::legacy::battle
