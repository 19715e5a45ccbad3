/*
 * Brings a cast to one target and closes the action after the last. Both entry points first settle
 * whether the skill misses; if not, they play an impact whose start shows and deals the result and
 * whose end sees to gauges, the way home and the close. Early targets share the action but must
 * not end it, so every way out depends on the landing's finish flag. Landings are copied into the
 * callbacks, while the units and the skill they point to must outlive them.
 */
#include "combat/units/actions/skill_landing.h"

#include "combat/combat_engine.h"
#include "combat/rules/formulas.h"
#include "combat/units/actions/hits.h"
#include "combat/units/feedback.h"

namespace brimhold::combat {
namespace {

constexpr Millis kReturnTime = 50;
// From the last target to the next action.
constexpr Millis kPauseAfterCast = 500;
constexpr Millis kPauseAfterMiss = 200;

// An early target's impact may outlast the action, when the last target has dodged. The caster may
// then be in its next action, from which nothing here must pull it.
void returnHome(const Landing& landing) {
    Unit& caster = *landing.attacker;
    CombatEngine& engine = caster.engine();
    // The action id tells whether this cast is still the running one. A caster that already stands
    // at home gets no tween.
    if (engine.turns.action() == landing.action && caster.position() != caster.home) {
        engine.scope().tween(caster.view(),
                             {.x = caster.home.x, .y = caster.home.y, .time = kReturnTime});
    }
}

void endAfter(const Landing& landing, Millis pause) {
    CombatEngine& engine = landing.attacker->engine();
    // The landing is captured by value because the timer fires after the caller has returned.
    engine.scope().after(engine.scaled(pause), [landing, &engine] {
        landing.attacker->view().ani(Pose::Idle);
        engine.turns.endAction(landing.action);
    });
}

// The skill has passed the target by, without an impact.
void passBy(const Landing& landing) {
    // A miss on an early target does nothing more, since later ones are still to come. On the last
    // it ends the action without endCast(), so the gauge refill there is left out even in a combo.
    if (landing.finish) {
        returnHome(landing);
        endAfter(landing, kPauseAfterMiss);
    }
}

bool hasSeveralEnemies(const Unit& unit) {
    return unit.engine().getTarget(unit.side).size() > 1;
}

// A combo goes straight on to its strike.
void endCast(const Landing& landing) {
    Unit& caster = *landing.attacker;
    if (!caster.combo) {
        endAfter(landing, kPauseAfterCast);
        return;
    }
    // With two or more enemies the caster's own gauge is filled, to bring its strike next. With a
    // single enemy, finishHits() sets back that enemy instead.
    if (hasSeveralEnemies(caster)) {
        caster.data.s_acp.gauge = kFullGauge;
    }
    caster.engine().turns.endAction(landing.action);
}

// The work is split over the two callbacks: start deals or shows the result, and fc does what must
// wait until the impact is over.
void playImpact(const Landing& landing, Action start, Action fc) {
    CombatEngine& engine = landing.attacker->engine();
    engine.presentation.skill(engine, {.skill = lookOf(*landing.skill),
                                       .from = landing.attacker->position(),
                                       .target = *landing.target,
                                       .start = std::move(start),
                                       .fc = std::move(fc)});
}

void showBurst(const Landing& landing) {
    Unit& target = *landing.target;
    playBurst(target.engine(), imageOf(*landing.skill), target, target.hitEffectGroup());
}

void jumpOnMudWave(const Landing& landing) {
    if (landing.skill->s_skill == skill_number::kMudWave) {
        landing.target->view().jumpByWave();
    }
}

void dealHits(const Landing& landing) {
    const SkillSpec& skill = *landing.skill;
    Unit& caster = *landing.attacker;
    Unit& target = *landing.target;
    CombatEngine& engine = caster.engine();

    if (isCure(skill)) {
        // A cure cleanses before its healing lands, and buffCheck() follows so that the unit
        // catches up with what was removed.
        cleanseByHeal(target);
        target.buffCheck();
    }
    if (skill.s_skill == skill_number::kDrain) {
        // Worked out before the blows below, with the target as it stands now. The minus makes the
        // amount a gain for the caster.
        caster.setStat({.p = -drainedHp(skill, caster, target, engine.chance())});
        hillUp(caster, Sparkle::Hp);
    }
    jumpOnMudWave(landing);
    showBurst(landing);
    // Empty for a skill that burns no MP, in which case nothing is taken.
    if (const std::optional<double> loss = burntMana(skill, target)) {
        target.setStat({.type = Vital::Mp, .p = *loss});
    }
    if (imageOf(skill) == skill_image::kMeteor) {
        engine.ePlay("wb_meteo2");
    }
    // Each blow rolls its own amount, so s_num = 3 makes three separate hits. They get no
    // callback: the end of the impact moves the action on, not the rising numbers.
    for (int i = 0; i < skill.s_num; ++i) {
        hit(target, {.attacker = caster,
                     .dmg = skillHitAmount(skill, caster, landing.n, engine.chance()),
                     .skill = &skill});
    }
}

void sparkleAfterGain(const SkillSpec& skill, Unit& target) {
    if (categoryOf(skill) == category::kManaGain) {
        hillUp(target, Sparkle::Mp);
    } else if (categoryOf(skill) == category::kHeal) {
        hillUp(target, isCure(skill) ? Sparkle::Cleanse : Sparkle::Hp);
    }
}

void finishHits(const Landing& landing) {
    Unit& caster = *landing.attacker;
    Unit& target = *landing.target;
    sparkleAfterGain(*landing.skill, target);
    if (emptiesGauge(*landing.skill)) {
        // Done for every target hit, not only the last.
        target.data.s_acp.gauge = 0;
    }
    // Before the finish check, so the first impact to end already sends the caster home.
    returnHome(landing);
    if (!landing.finish) {
        return;
    }
    // A lone enemy is set back, so that the combo strike comes before its turn.
    if (caster.combo && target.side != caster.side && !hasSeveralEnemies(caster)) {
        // Allies are left out, so a healing combo does not delay a friend. This comes after the
        // emptying above, so the spent value is the one that stays.
        target.data.s_acp.gauge = kSpentGauge;
    }
    endCast(landing);
}

void dealDamagePart(const Landing& landing) {
    const SkillSpec& skill = *landing.skill;
    Unit& caster = *landing.attacker;
    // An effect skill without damage of its own lands no hit at all.
    if (skill.s_dmg > 0) {
        hit(*landing.target, {.attacker = caster,
                              .dmg = effectSkillAmount(skill, caster, caster.engine().chance()),
                              .skill = &skill});
    }
}

void showEffectLanding(const Landing& landing, const BuffOutcome& outcome) {
    const SkillSpec& skill = *landing.skill;
    const bool applied = outcome.kind == BuffOutcome::Kind::Applied;
    if (applied) {
        showBurst(landing);
    }
    // The jump and the damage do not depend on the effect taking hold. Only the burst and the
    // status visual do.
    jumpOnMudWave(landing);
    dealDamagePart(landing);
    if (applied) {
        StatusLook look = statusLookOf(imageOf(skill), codesOf(skill));
        // statusLookOf() puts the image number in both fields. This effect comes from a real cast,
        // so the skill's own number goes back in.
        look.s_skill = skill.s_skill;
        (outcome.onCaster ? landing.attacker : landing.target)
            ->showStatusVisual(outcome.effect, look);
    }
}

void finishEffect(const Landing& landing) {
    // Unlike finishHits(), this sends the caster home only after the last target.
    if (landing.finish) {
        returnHome(landing);
        endCast(landing);
    }
}

}  // namespace

void goSkill(const Landing& landing) {
    Unit& target = *landing.target;
    // The dodge is settled once for the whole skill, before any impact, so a skill of several
    // blows misses with all of them or none.
    if (dodgesSkill(target, *landing.attacker, *landing.skill, target.engine().chance())) {
        showMiss(target);
        passBy(landing);
        return;
    }
    playImpact(
        landing, [landing] { dealHits(landing); }, [landing] { finishHits(landing); });
}

void buff(const Landing& landing) {
    Unit& caster = *landing.attacker;
    Unit& target = *landing.target;
    CombatEngine& engine = caster.engine();
    // The rules apply the effect now, while its visuals wait for the impact to start.
    const BuffOutcome outcome =
        applyEffectSkill(*landing.skill, caster, target, engine.battleType, engine.chance());

    if (outcome.kind == BuffOutcome::Kind::Missed) {
        showMiss(target);
        passBy(landing);
        return;
    }
    if (outcome.kind == BuffOutcome::Kind::Resisted) {
        showResistance(target, Resistance::Boss);
        // This only sets a timer, so the damage part on the next line still lands inside the
        // action. Resistance stops the effect, not the damage.
        passBy(landing);
        dealDamagePart(landing);
        return;
    }
    if (outcome.kind == BuffOutcome::Kind::Applied) {
        target.buffCheck();
    }
    if (outcome.onCaster) {
        // Asked apart from the outcome's kind, as an effect may sit on the caster and not on the
        // target.
        caster.buffCheck();
    }
    playImpact(
        landing, [landing, outcome] { showEffectLanding(landing, outcome); },
        [landing] { finishEffect(landing); });
}

}  // namespace brimhold::combat
