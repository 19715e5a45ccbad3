/*
 * Fills the pet's gauge while no action plays and, when it is full, runs one cast. The cast is a
 * strike with two callbacks: the blow applies the effect to a whole side, and the end of the poses
 * closes the cast only if the blow started nothing that will. Otherwise the sparkles of a heal or
 * a timer call endCast(). endsWithPose_ carries that decision from the first callback to the
 * second, so the blow has to come first.
 */
#include "legacy/battle/turns/pet.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/formulas.h"
#include "legacy/battle/rules/effects.h"
#include "legacy/battle/rules/reels.h"
#include "legacy/battle/turns/unit.h"

namespace brimhold::legacy::battle {
namespace {

constexpr float kScale = 0.5;
constexpr Point kGauge{-30, -100};
// A full breath takes about 63 ticks, which is 2 pi times 10.
constexpr double kTicksPerBreathRadian = 10;

// Whatever the speed.
constexpr Millis kSignTime = 500;
constexpr Millis kNumberTime = 700;
constexpr Millis kPoisonTime = 500;
constexpr Millis kHasteTime = 1000;

// The effect is in the unit's list before addVisual() looks for its id, as the argument is
// evaluated first.
void afflictAndShow(Unit& unit, const ActiveEffect& effect) {
    const int image = effect.image;
    unit.addVisual(unit.afflict(effect), {.s_skill = image, .s_skill_img = image});
}

}  // namespace

PetCombatant::PetCombatant(UnitEngine& engine, PetData record)
    : data(std::move(record)),
      engine_(engine),
      view_(engine.game(), engine.unitLayer().addGroup({}, "pet")),
      body_(view_->add<Body>(engine.game(), data.p_img, data.p_image_num)),
      gauge_(view_, Bar::Kind::Gauge, kGauge) {
    view_->setScale(kScale);
}

void PetCombatant::update() {
    // Breathing goes on while an action plays or the engine is stopped; the gauge below does not.
    breath_ += engine_.getSpeed();
    body_->breathe(breath_ / kTicksPerBreathRadian);
    if (!engine_.checkStop()) {
        return;
    }
    // A speed of 50 adds 0.5 a frame at engine speed 1, and 0.8 at 1.6.
    data.s_acp.gauge += data.s_acp.speed / 100 * engine_.getSpeed();
    if (data.s_acp.gauge >= combat::kFullGauge) {
        data.s_acp.gauge = 0;
        useSkill();
    }
    updateStat();
}

void PetCombatant::updateStat() {
    gauge_.show(std::min(1.0, data.s_acp.gauge / combat::kFullGauge));
}

void PetCombatant::useSkill() {
    if (engine_.edition().petHoldsLock) {
        engine_.take(Lock::Skill);
    }
    showTurnSign(engine_, *view_, kSignTime);
    // Both callbacks run after useSkill() has returned, so the answer is kept in a member and not
    // in a local.
    const auto land = [this] { endsWithPose_ = !takeEffect(); };
    const auto rest = [this] {
        if (endsWithPose_) {
            endCast();
        }
    };
    body_->strike(kAttackTimes, engine_.getSpeed(), land, rest);
}

bool PetCombatant::takeEffect() {
    // getTarget() takes the side that attacks and gives its opponents. Poison therefore passes
    // Player to reach the enemies, and the other skills pass Enemy to reach the heroes.
    const std::vector<Unit*> targets =
        engine_.scene().getTarget(data.p_type == PetSkill::Poison ? Side::Player : Side::Enemy);
    const auto serveAll = [&](void (PetCombatant::*serve)(Unit&)) {
        for (Unit* target : targets) {
            (this->*serve)(*target);
        }
    };
    switch (data.p_type) {
        case PetSkill::Heal:
        case PetSkill::Mana:
            serveAll(&PetCombatant::restore);
            // Without a hero no sparkles run and none would call endCast(), so false leaves that
            // to the end of the poses.
            return !targets.empty();
        case PetSkill::Poison:
            serveAll(&PetCombatant::poison);
            // The timer does not depend on the targets, so the cast ends even when the list is
            // empty.
            engine_.scope().after(kPoisonTime, [this] { endCast(); });
            return true;
        case PetSkill::Haste:
            serveAll(&PetCombatant::hasten);
            engine_.scope().after(kHasteTime, [this] { endCast(); });
            return true;
        default:
            return false;
    }
}

void PetCombatant::restore(Unit& hero) {
    const bool isMana = data.p_type == PetSkill::Mana;
    tossNumber(engine_, hero.view(), std::floor(data.p_att), kNumberTime, isMana);
    // The number above is rounded down but the full amount is added: 12.7 shows as 12. The sum may
    // pass the maximum until updateStat() clamps it.
    hero.hillUp([this] { endCast(); }, isMana ? Crosses::Blue : Crosses::White);
    (isMana ? hero.data.s_mp : hero.data.s_hp).current += data.p_att;
    hero.updateStat();
}

void PetCombatant::poison(Unit& enemy) {
    const ActiveEffect effect = petPoison(data.p_att);
    afflictAndShow(enemy, effect);
    const FrameAnimationOptions fumes{.img = skillFrames(effect.image), .shipped = true};
    enemy.view()
        .add<FrameAnimation>(engine_.game(), fumes)
        ->play({.endFrame = static_cast<int>(fumes.img.size()),
                .speedFrame = {kPoisonTime},
                .remove = true});
}

void PetCombatant::hasten(Unit& hero) {
    const ActiveEffect effect = petHaste();
    afflictAndShow(hero, effect);
    showStamp(engine_, hero.view(), skillFrame(effect.image), kHasteTime);
}

void PetCombatant::endCast() {
    // The same test as in useSkill(), so a pet that took no lock does not release one held by a
    // unit.
    if (engine_.edition().petHoldsLock) {
        engine_.release(Lock::Skill);
    }
}

}  // namespace brimhold::legacy::battle
