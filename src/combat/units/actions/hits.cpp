/*
 * Applies blows to units and shows what came of them. hit() lets the target's specials fire, asks
 * the rules for a single outcome, and turns that outcome into stat changes, marks and sounds in a
 * fixed order. A blocked blow leaves after its opening marks and any reflection. Accessory
 * specials take a path of their own, which changes stats directly and does not come back through
 * hit().
 */
#include "combat/units/actions/hits.h"

#include "combat/combat_engine.h"
#include "combat/rules/specials.h"
#include "combat/units/feedback.h"
#include "combat/units/hit_marks.h"
#include "texts/battle.h"

namespace brimhold::combat {
namespace {

// Both are multiplied by the hit's shake factor.
constexpr double kLightShake = 3;
constexpr double kHeavyShake = 4;

// Their blows raise dust and shake the field.
constexpr std::string_view kGiants[] = {kWorldBossImage, "M_T_1", "M_T_2", "M_T_3"};

void shake(Unit& target, double strength) {
    target.engine().scene().shake({.t = target.side, .s = strength});
}

// What happens before the target's guard, and so shows on a blocked hit too.
void showOpening(Unit& target, Unit& attacker, const HitOutcome& outcome) {
    if (outcome.combo) {
        hitAddEffect(target, Burst::ComboLanding);
        target.engine().ePlay("All_firing");
        showComboPuff(target);
    }
    // Attacker and target share this count, which gives each bubble shown its own number. With
    // both breaks and a stun they are 0, 1 and 2; with the stun alone it is 0.
    int bubbles = 0;
    if (outcome.defenceBreak) {
        speechBubble(attacker, text::battle::kDefenceBreak, bubbles++);
    }
    if (outcome.gaugeBreak) {
        speechBubble(attacker, text::battle::kGaugeBreak, bubbles++);
    }
    if (outcome.harmful) {
        hitAddEffect(target, Burst::Damage);
    }
    if (outcome.stunResisted) {
        speechBubble(target, text::battle::kResisted, bubbles++);
    }
    if (outcome.stun != EffectId::None) {
        target.buffCheck();
        // No cast made this stun, so it borrows the faint image. Stun as the only code is what
        // makes isStun true.
        target.showStatusVisual(outcome.stun, statusLookOf(skill_image::kFaint, {StatCode::Stun}));
        speechBubble(attacker, text::battle::kStunned, bubbles++);
    }
}

void showDamage(Unit& target, Unit& attacker, const HitOutcome& outcome) {
    commonHitFx(target, attacker.data.s_job);
    target.view().wave();
    // The shakes are separate calls. A boosted critical hit with a shake factor of 2 asks for 6
    // and then for 8.
    if (outcome.boosted) {
        showBoostPuff(target);
        shake(target, kLightShake * outcome.shakeFactor);
    }
    if (outcome.critical || outcome.combo) {
        shake(target, kHeavyShake * outcome.shakeFactor);
    }
}

void showWeapon(Unit& target, Unit& attacker, const HitOutcome& outcome) {
    target.engine().ePlay(impactSound(attacker.attackType(), outcome.critical));
    showWeaponMark(target, attacker.attackType());
    // Giants are known by their image name. Their shake comes on top of those in showDamage(), and
    // even when the blow took nothing.
    if (std::ranges::find(kGiants, attacker.data.s_img) != std::end(kGiants)) {
        showGroundDust(target);
        shake(target, kLightShake * outcome.shakeFactor);
    }
}

void applySpecialStrike(Unit& owner, const SkillSpec& skill, const SpecialStrike& strike) {
    Unit& target = Unit::of(*strike.target);
    // Shown before the early return, so that a special which was resisted and reached nobody is
    // still explained.
    showResistance(target, strike.resistance);
    if (!strike.reached) {
        return;
    }
    if (strike.heal) {
        hillUp(target, Sparkle::Plain);
        // setStat() takes a loss, so a heal goes in with its sign turned: 50 healed is -50.
        target.setStat({.p = -*strike.heal});
    }
    // A self buff gets its visual even when the strike reports no effect.
    if (strike.effect != EffectId::None || categoryOf(skill) == category::kSelfBuff) {
        target.buffCheck();
        target.showStatusVisual(strike.effect, statusLookOf(imageOf(skill), codesOf(skill)));
    }
    if (strike.damage) {
        // This damage skips resolveHit(), so the guard, reflection and life steal handled in hit()
        // play no part in it.
        target.setStat({.p = *strike.damage});
        hitAddEffect(target, Burst::Damage);
    }

    CombatEngine& engine = owner.engine();
    engine.presentation.skill(engine,
                              {.skill = lookOf(skill), .from = owner.position(), .target = target});
    if (categoryOf(skill).isHarmful()) {
        playBurst(engine, imageOf(skill), target, owner.hitEffectGroup());
    }
}

}  // namespace

void hit(Unit& target, const Hit& hit, Action onSettled) {
    CombatEngine& engine = target.engine();
    Unit& attacker = Unit::of(hit.attacker);
    // Tests the amount before the guard is worked out, so the target cries out at a blow it then
    // blocks.
    if (hit.dmg > 0) {
        playVoice(target, Cry::Hurt);
    }
    // Comes before resolveHit(), so whatever a special changes is in place when the outcome is
    // worked out.
    specialAttackCheck(target, SpecialTrigger::OnHit, attacker);

    const HitOutcome outcome = resolveHit(target, hit, engine.battleType, engine.chance());
    showOpening(target, attacker, outcome);
    // Stands before the blocked branch, so a blocked blow can still hurt its attacker.
    if (outcome.reflected) {
        attacker.setStat({.p = *outcome.reflected});
        showReflection(target, attacker);
    }
    if (outcome.blocked) {
        showShield(target, std::move(onSettled));
        // Counted here as well as at the end, because this branch returns early. The callback goes
        // to the shield or to the number below, never to both.
        ++target.attacknum;
        return;
    }

    if (outcome.lifeSteal > 0) {
        // The minus turns the loss into a gain: 30 stolen goes in as -30.
        attacker.setStat({.p = -outcome.lifeSteal});
        hillUp(attacker, Sparkle::Hp);
    }
    if (outcome.loss > 0) {
        showDamage(target, attacker, outcome);
    }
    if (!hit.skill) {
        showWeapon(target, attacker, outcome);
    }
    target.setStat({.type = outcome.vital,
                    .p = outcome.loss,
                    .plus = outcome.boosted,
                    .cri = outcome.critical,
                    .fc = std::move(onSettled)});
    ++target.attacknum;
}

void specialAttackCheck(Unit& owner, SpecialTrigger trigger, const Unit& other) {
    CombatEngine& engine = owner.engine();
    // Only the first kSpecialsTried specials count, and a unit with fewer is not read past its
    // end.
    for (std::size_t i = 0; i < std::min(kSpecialsTried, owner.specialAttack.size()); ++i) {
        const AccessorySpecial& special = owner.specialAttack[i];
        // Skill number 0 is an empty slot. The other unit's life is checked on each pass, as an
        // earlier special may have killed it.
        if (special.effectType != trigger || special.skill.s_skill == 0 || !other.live) {
            continue;
        }
        for (const SpecialStrike& strike :
             fireSpecial(special, owner, engine.fighters(), engine.chance())) {
            applySpecialStrike(owner, special.skill, strike);
        }
    }
}

SkillLook lookOf(const SkillSpec& skill) {
    return {.s_skill = skill.s_skill, .s_skill_img = imageOf(skill), .category = categoryOf(skill)};
}

StatusLook statusLookOf(int image, const StatCodes& codes) {
    // The image stands in for the skill number too. Callers that have a real cast put its number
    // in afterwards.
    return {.s_skill = image, .s_skill_img = image, .isStun = codes.isExactly(StatCode::Stun)};
}

}  // namespace brimhold::combat
