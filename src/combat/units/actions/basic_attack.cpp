/*
 * Plays out one blow between two units as a chain of steps: flash, run-up, blow, a projectile for
 * spells, result and way home. Each step starts when the animation before it ends and works on its
 * own copy of the attack, so a new target or a damage roll reaches only the steps that come after
 * it. A counterattack is a new attack with the two units swapped and the same action id, so the
 * action stays open through all the answers. It is closed where no target was given, where no
 * enemy is left, or on the return home when nobody answers.
 */
#include "combat/units/actions/basic_attack.h"

#include "combat/combat_engine.h"
#include "combat/units/actions/hits.h"
#include "combat/units/feedback.h"
#include "combat/units/hit_marks.h"
#include "engine/display/sprite.h"
#include "shell/game.h"
#include "shell/toolkit/motion.h"

namespace brimhold::combat {
namespace {

constexpr float kStrikeDistance = 100;
constexpr Millis kRunUpTime = 400;
constexpr Point kRunDustPlace{60, 50};  // Ahead of the runner.
constexpr float kRunDustScale = 2;
constexpr Millis kRunDustTime = 400;
constexpr int kRunDustFrames = 4;

constexpr Millis kThrowTime = 150;
constexpr int kTrailPuffsPerFrame = 5;

constexpr double kReturnSpeed = 55;  // Pixels a time unit.
constexpr Millis kCounterDelay = 400;
// Effects stand still during an action, so two units that both have a counter pending and block
// every blow would answer each other for ever.
constexpr int kMostCounters = 10;

// The steps of one attack, in their order. Each hands a copy of the attack to the animation that
// leads to the next.
class BasicAttack {
public:
    // Neither the stop point nor the damage is known yet: begin() sets the first and attack() the
    // second, so the steps must run in order.
    BasicAttack(Unit& attacker, Unit& target, ActionId action, int counters)
        : engine_(&attacker.engine()),
          attacker_(&attacker),
          target_(&target),
          action_(action),
          counters_(counters) {}

    void begin() {
        // The attacker stops on the side it comes from. With the attacker at x 500 and the target
        // at x 200, side is 1 and the stop is at x 300. Equal x counts as coming from the left.
        const float side = attacker_->position().x > target_->position().x ? 1 : -1;
        // One pixel lower, so that the attacker is drawn over its target.
        stopPoint_ = target_->position() + Point{side * kStrikeDistance, 1};
        if (attacker_->counter) {
            runUp();
        } else {
            // An attacker whose counter flag is up skips this flash. The test reads the unit's
            // flag and not counters_, so it holds for a first attack too.
            showTurnFlash(*engine_, attacker_->view(), {}, then(&BasicAttack::runUp));
        }
    }

private:
    // The copy is taken when then() is called, not when the step runs, so a field must be set
    // before the call that is to carry it. The lambda is mutable because steps write to their
    // copy.
    Action then(void (BasicAttack::*step)()) const {
        return [attack = *this, step]() mutable { (attack.*step)(); };
    }

    void runUp() {
        // A combo strike and a ranged attack are made from where the unit stands, so stopPoint_
        // goes unused.
        if (attacker_->combo || !isMelee(attacker_->attackType())) {
            attack();
            return;
        }
        attacker_->view().ani(Pose::Move);
        raiseDust();
        engine_->ePlay("Chacrater_move");
        engine_->scope().tween(attacker_->view(), {.x = stopPoint_.x,
                                                   .y = stopPoint_.y,
                                                   .time = engine_->scaled(kRunUpTime),
                                                   .ease = Ease::OutExpo,
                                                   .onComplete = then(&BasicAttack::attack)});
    }

    void raiseDust() {
        const SheetRef& sheet = engine_->art().sheet(kCommonEffectSheet);
        const Sequence smoke{.start = sheet->getFrameIndex("smoke_01"),
                             .count = kRunDustFrames,
                             .time = kRunDustTime};
        // Facing mirrors both the offset and the picture: 1 puts the dust 60 to the left of the
        // unit and -1 puts it 60 to the right, 50 lower in both cases.
        const float facing = attacker_->facing();
        const Handle<Sprite> dust =
            engine_->layers().effects->add<Sprite>(engine_->scope().clock(), sheet, smoke);
        Look{.at = attacker_->position() + Point{-facing * kRunDustPlace.x, kRunDustPlace.y},
             .scale = {facing * kRunDustScale, kRunDustScale}}
            .applyTo(*dust);
        // The callback holds its own handle, as the local one is gone long before the sequence
        // ends.
        dust->onEnd = [dust] { dust->remove(); };
        dust->play();
    }

    void attack() {
        // Specials fire before the blow and may kill the target, which is why its life is checked
        // only after them.
        specialAttackCheck(*attacker_, SpecialTrigger::OnAttack, *target_);
        if (!target_->live) {
            const std::vector<Unit*> enemies = engine_->getTarget(attacker_->side);
            if (enemies.empty()) {
                giveUp();
                return;
            }
            // The stop point is not worked out again, so the blow at the new target is struck from
            // beside the old one.
            target_ = enemies.front();
        }
        engine_->unitSort();
        // Rolled before then() copies the attack in the next statement. Rolled after it, the
        // damage would stay 0 in the later steps.
        damage_ = attacker_->rollDamage(engine_->chance());
        attacker_->view().ani(Pose::Attack, then(&BasicAttack::strike));
    }

    // Puts the unit home without a walk, whether or not it ran up, and closes the action.
    void giveUp() {
        attacker_->view().ani(Pose::Idle);
        attacker_->view().setPosition(attacker_->home);
        engine_->turns.endAction(action_);
    }

    void strike() {
        // The combo test comes first, so a spell fighter in a combo throws nothing and resolves at
        // once.
        if (attacker_->combo) {
            hitAddEffect(*attacker_, Burst::ComboStrike);
        } else if (attacker_->attackType() == AttackType::Spell) {
            throwProjectile();
            return;
        }
        resolve();
    }

    void throwProjectile() {
        const Handle<Image> projectile =
            engine_->art().image(*engine_->layers().top, "images/effect/effect_me_turn.png",
                                 {.at = attacker_->position(), .scale = 0.6, .blend = Blend::Add});
        // The frame task has no end of its own. The arrival must cancel it, or puffs would go on
        // appearing after the projectile is gone.
        const Task trail = engine_->scope().eachFrame(
            [thrower = attacker_, projectile] { shedPuffs(*thrower, projectile->position()); });
        const auto arrive = [trail, resolve = then(&BasicAttack::resolve)] {
            trail.cancel();
            resolve();
        };
        // Aims at where the target stands at the throw. The result is settled only on arrival.
        engine_->scope().tween(projectile, {.x = target_->position().x,
                                            .y = target_->position().y,
                                            .time = engine_->scaled(kThrowTime),
                                            .onComplete = arrive,
                                            .removeAtEnd = true});
    }

    static void shedPuffs(Unit& thrower, Point at) {
        Random& random = thrower.engine().random();
        const Picture& puff = thrower.engine().art().picture("images/effect/puff_white.png");
        for (int i = 0; i < kTrailPuffsPerFrame; ++i) {
            thrower.hitEffectGroup().emit(
                {.picture = puff,
                 .look = {.at = at + Point{random.real(-30, 30), random.real(-8, 8)},
                          .scale = random.real(0.2, 0.6),
                          .blend = Blend::Add},
                 .angle = random.real(0, 360),
                 .pw = random.real(0, 1),
                 .live = random.real(8, 20)});
        }
    }

    void resolve() {
        if (dodgesAttack(*target_, *attacker_, engine_->chance())) {
            // A dodge never reaches hit(), so the combo is dropped here. Left up, it would make
            // the unit's next attack skip its run-up and count as a combo strike.
            attacker_->combo = false;
            engine_->ePlay("Dodge");
            showMiss(*target_, then(&BasicAttack::turn));
            return;
        }
        // The chain relies on hit() running its callback on a blocked blow as well, or the action
        // would never end.
        hit(*target_, {.attacker = *attacker_, .dmg = damage_}, then(&BasicAttack::turn));
    }

    // Units that struck from their place pass through here too, since arriveHome() is what ends
    // the action. At speed 2 the way back is covered at 110 pixels a time unit.
    void turn() {
        attacker_->view().ani(Pose::Idle);
        engine_->game().motion.move(
            engine_->scope(), attacker_->view(),
            {.to = attacker_->home,
             .speed = static_cast<float>(kReturnSpeed * engine_->getSpeed()),
             .onComplete = then(&BasicAttack::arriveHome)});
    }

    void arriveHome() {
        // The first attack has count 0 and its answers 1, 2 and so on. The attack with count 10
        // gets no answer, so one action holds at most ten counterattacks.
        if (!target_->counter || !target_->live || target_->now.headBing ||
            counters_ >= kMostCounters) {
            engine_->unitSort();
            engine_->turns.endAction(action_);
            return;
        }
        showCounterBanner(*target_);
        const BasicAttack answer(*target_, *attacker_, action_, counters_ + 1);
        // The local attack may go out of scope here, because then() has copied it into the timer.
        engine_->scope().after(engine_->scaled(kCounterDelay), answer.then(&BasicAttack::begin));
    }

    CombatEngine* engine_;
    Unit* attacker_;
    Unit* target_;
    ActionId action_;
    int counters_;  // How many counterattacks this action has had.
    Point stopPoint_;
    double damage_ = 0;
};

}  // namespace

void chooseTarget(Unit& attacker, Unit* target, ActionId action) {
    if (target) {
        // The temporary object is enough: whatever outlives this statement runs on copies of it.
        BasicAttack(attacker, *target, action, 0).begin();
        return;
    }
    attacker.view().ani(Pose::Idle);
    attacker.engine().turns.endAction(action);
}

}  // namespace brimhold::combat
