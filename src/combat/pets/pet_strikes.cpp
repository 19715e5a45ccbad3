/*
 * Carries out what the rules decide for a pet's blow: it changes the target's vitals and plays
 * what belongs to that. A basic hit lands on one enemy at once, while a skill yields a list of
 * strikes that are applied one by one. A strike may also set off later hits, which run on timers
 * of the engine's scope and no longer depend on the pet's action.
 */
#include "combat/pets/pet_strikes.h"

#include "combat/combat_engine.h"
#include "combat/rules/choices/targets.h"
#include "combat/rules/pets/pet_skill.h"
#include "combat/units/actions/hits.h"
#include "combat/units/feedback.h"
#include "combat/units/hit_marks.h"

namespace brimhold::combat {
namespace {

constexpr Millis kHitInterval = 300;
constexpr Millis kPauseAfterMiss = 200;
// A pet's bubble stands one place above a unit's first.
constexpr int kBubbleCount = 1;

void playImpact(
    PetFighter& pet, const SkillSpec& skill, Unit& target, Action fc = [] {}) {
    CombatEngine& engine = pet.engine();
    engine.presentation.skill(engine, {.skill = lookOf(skill),
                                       .from = pet.view().position(),
                                       .target = target,
                                       .fc = std::move(fc)});
}

void showBlow(Unit& target) {
    hitAddEffect(target, Burst::Damage);
    target.view().wave();
}

// The loss is worked out when the hit lands, from the target as it is then, not when the skill was
// cast. Quiet hits play no impact, and a barrage adds the burst and the shaking of the target.
void landLaterHit(PetFighter& pet, const SkillSpec& skill, Unit& target, PetHits hits) {
    target.setStat({.type = hits == PetHits::ManaDrain ? Vital::Mp : Vital::Hp,
                    .p = petHitLoss(hits, skill, target)});
    ++target.attacknum;
    if (hits != PetHits::Quiet) {
        playImpact(pet, skill, target);
    }
    if (hits == PetHits::Barrage) {
        showBlow(target);
    }
}

// They may land after the pet's action, even in the middle of somebody else's.
void scheduleHits(PetFighter& pet, const SkillSpec& skill, Unit& target, PetHits hits) {
    CombatEngine& engine = pet.engine();
    // Mana drain keeps its 300 ms whatever the battle speed. With s_num 3 its hits land after 300,
    // 600 and 900 ms.
    const Millis interval = hits == PetHits::ManaDrain ? kHitInterval : engine.scaled(kHitInterval);
    for (int i = 1; i <= skill.s_num; ++i) {
        // The skill is copied, since the caller's may be gone by then. Pet and target may be held
        // by reference, because fighters live as long as the engine, whose end also ends its
        // timers.
        engine.scope().after(
            interval * i, [&pet, skill, &target, hits] { landLaterHit(pet, skill, target, hits); });
    }
}

// The parts of a strike are independent, and those left empty are skipped. The immediate loss
// comes before the later hits are scheduled, and buffCheck() runs after the status visual has been
// set.
void applyStrike(PetFighter& pet, const SkillSpec& skill, const PetStrike& strike) {
    Unit& target = Unit::of(*strike.target);
    for (const Resistance resistance : strike.resistances) {
        showResistance(target, resistance, kBubbleCount);
    }
    if (strike.sparkle) {
        hillUp(target, Sparkle::Plain);
    }
    if (strike.loss) {
        target.setStat({.type = strike.vital, .p = *strike.loss});
    }
    if (strike.hits != PetHits::None) {
        scheduleHits(pet, skill, target, strike.hits);
    }
    if (strike.visual != 0) {
        target.showStatusVisual(strike.effect, statusLookOf(strike.visual, codesOf(skill)));
    }
    if (strike.effect != EffectId::None) {
        target.buffCheck();
    }
    if (strike.animated) {
        playImpact(pet, skill, target);
    }
}

}  // namespace

void landBasicHit(PetFighter& pet) {
    CombatEngine& engine = pet.engine();
    // Chosen at the moment of the hit, so a target that died during the swing is not struck. If no
    // enemy is left, the blow is dropped.
    Fighter* chosen = chooseByTaunt(livingOf(engine.fighters(), opposite(pet.side)));
    if (!chosen) {
        return;
    }
    Unit& target = Unit::of(*chosen);
    target.setStat({.p = petBasicDamage(pet.damage(), target, engine.chance())});
    showBlow(target);
    playVoice(target, Cry::Hurt);
}

void landPetSkill(PetFighter& pet, const SkillSpec& skill) {
    CombatEngine& engine = pet.engine();
    const PetCast cast{skill, pet.data.pet_index, pet.side, engine.battleType};
    for (const PetStrike& strike : castPetSkill(cast, engine.fighters(), engine.chance())) {
        applyStrike(pet, skill, strike);
    }
}

void buffbyPet(PetFighter& pet, const SkillSpec& skill, Unit& target, bool finish,
               ActionId action) {
    CombatEngine& engine = pet.engine();
    // Captures the flag and the id by value, because it runs after this function has returned.
    // Both ways out pass it on: a miss after a short pause, a success through the impact's fc.
    // Otherwise the action would stay open.
    const Action end = [&engine, finish, action] {
        if (finish) {
            engine.turns.endAction(action);
        }
    };
    const BuffOutcome outcome = applyPetEffectSkill(skill, pet.damage(), target, engine.chance());
    if (outcome.kind == BuffOutcome::Kind::Missed) {
        showMiss(target);
        engine.scope().after(engine.scaled(kPauseAfterMiss), end);
        return;
    }
    target.buffCheck();
    playImpact(pet, skill, target, end);
}

}  // namespace brimhold::combat
