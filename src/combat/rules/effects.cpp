/*
 * Turns skills into lasting effects, decides whether they land, and works them into a fighter's
 * condition step by step. A cast builds an effect with effectOf, puts it through the dodge,
 * immunity and resistance tests, and appends what survives to the carrier's `ab` list. From there
 * stepEffects takes over: it ticks the effects that are due, applies their codes to `now` and
 * counts them down. It never resets `now` itself, so the caller has to do that first, or the
 * bonuses of the last step would pile up.
 */
#include "combat/rules/effects.h"

#include <cmath>

#include "combat/rules/formulas.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

constexpr double kFaintDuration = 180;
constexpr double kEnrageStrength = 400;
constexpr double kEnrageDuration = 10'000'000;
// The flat dodge effect gives its strength in percent; the rating counts in thousandths.
constexpr double kDodgePerPercent = 10;

// Only the increase is rounded down: 55 raised by 10 percent gives 55 + 5 = 60. A negative
// percentage therefore rounds away from zero: 55 lowered by 10 percent gives 55 - 6 = 49.
double raised(double value, double percent) {
    return value + std::floor(value * percent / 100);
}

void raiseDamageAsBerserker(Condition& now, double percent) {
    now.dmgMin = std::floor(now.dmgMin + now.dmgMin * percent / 100);
    now.dmgMax = std::floor(now.dmgMax + now.dmgMax * percent / 100);
}

// Most codes work on the running value and so compound. Berserk and enrage start from the base
// defence, which discards what earlier codes did to it.
void applyCode(Fighter& fighter, StatCode code, double percent) {
    Condition& now = fighter.now;
    const CombatStats& base = fighter.data;
    switch (code) {
        case StatCode::AttackUp:
            now.dmgMin = raised(now.dmgMin, percent);
            now.dmgMax = raised(now.dmgMax, percent);
            break;
        case StatCode::DefenceUp:
            now.def = raised(now.def, percent);
            break;
        case StatCode::CriticalChance:
            now.criPer += percent;
            break;
        case StatCode::CriticalBonus:
            now.fatal = raised(now.fatal, percent);
            break;
        case StatCode::DodgeUp:
            now.dodge = raised(now.dodge, percent);
            break;
        case StatCode::SpeedUp:
            // The gain is taken from the base speed, so several speed effects add up instead of
            // compounding: two of 10 percent on a speed of 50 give 60.
            now.gaugeGain += std::floor(base.s_acp.speed * percent / 100);
            break;
        case StatCode::Stun:
            now.headBing = true;
            break;
        case StatCode::Immunity:
            now.imm = true;
            break;
        case StatCode::Berserk:
            raiseDamageAsBerserker(now, percent);
            // Dividing by 200 costs half the percentage that the damage gains: at 40 percent, a
            // base defence of 200 falls to 160.
            now.def = std::floor(base.s_def - base.s_def * percent / 200);
            break;
        case StatCode::Silence:
            now.silence = true;
            break;
        case StatCode::Confusion:
            now.confused = true;
            break;
        case StatCode::Enrage:
            raiseDamageAsBerserker(now, percent);
            now.def = std::floor(base.s_def + base.s_def * percent / 100);
            break;
        default:
            // Reflect, Counter, DamageCut and Block leave `now` alone because a hit reads them
            // straight from the effect list.
            break;
    }
}

void applyCodes(Fighter& fighter, const ActiveEffect& effect) {
    if (effect.image == skill_image::kFlatDodge) {
        fighter.now.dodge += effect.s_stat_per * kDodgePerPercent;
        return;
    }
    for (const StatCode code : effect.codes) {
        applyCode(fighter, code, effect.s_stat_per);
    }
}

// Only raises the flags and never lowers them, so they must be clear beforehand: takeOff clears
// them itself, stepEffects relies on the reset condition.
void setHealFlags(Fighter& fighter) {
    for (const ActiveEffect& effect : fighter.ab) {
        if (effect.inForce()) {
            fighter.now.reverseHeal |= effect.image == skill_image::kHealReversal;
            fighter.now.removeHeal |= effect.image == skill_image::kHealBlock;
        }
    }
}

// The heal flags follow at once: the heal of a skill that also cures lands before the next step.
template <typename Condition>
void takeOff(Fighter& fighter, Condition condition) {
    // The other flags in `now` stay as they are: a fighter whose stun is taken off here remains
    // `headBing` until its condition is next reset.
    std::erase_if(fighter.ab, condition);
    fighter.now.reverseHeal = false;
    fighter.now.removeHeal = false;
    setHealFlags(fighter);
}

// Returns false when the tick took the effect off its carrier.
bool tickEffect(Fighter& fighter, const ActiveEffect effect, const EffectTick& tick) {
    if (effect.s_hpDot != 0) {
        tick(Vital::Hp, effect.s_hpDot, effect.image);
    }
    if (effect.s_mpDot != 0) {
        tick(Vital::Mp, effect.s_mpDot, effect.image);
    }
    // The callback may change `ab` and so move or destroy the entry. That is why the effect was
    // passed as a copy and is looked up again by its id.
    ActiveEffect* kept = fighter.findEffect(effect.id);
    if (kept) {
        // Overshoot is not carried over. With an interval of 50 and steps of 20, the countdown
        // runs 30, 10, -10, so the effect ticks on every third step.
        kept->countdown = kept->interval;
    }
    return kept != nullptr;
}

double overTimeLoss(const SkillSpec& skill, double damageRoll) {
    const double amount = damageRoll * skill.s_dot_per / 100 + skill.s_dot;
    // A negative loss is healing. A roll of 200 with s_dot_per 10 and s_dot 5 gives a loss of 25,
    // or -25 for a beneficial skill.
    return std::floor(categoryOf(skill).isBeneficial() ? -amount : amount);
}

bool isImmuneTo(const Fighter& target, Category kind) {
    return target.now.imm && (kind == category::kDebuff || kind == category::kDisable);
}

// Only a plain stun has to roll. The draw starts at 100, so a strength of 10 or less never lands.
bool failsToStun(const ActiveEffect& effect, Random& random) {
    // At a strength of 50 the limit is 500: a draw of 100 to 499 lands, 500 or more fails. A stun
    // that shares its list with another code skips the roll.
    return effect.codes.isExactly(StatCode::Stun) &&
           random.between(100, 1000) >= effect.s_stat_per * 10;
}

EffectId renewEffect(Fighter& carrier, const ActiveEffect& effect) {
    // The earlier effect goes with its remaining time and its countdown, so a recast starts afresh
    // under a new id. Effects from pets name no caster and therefore replace each other when image
    // and category match.
    std::erase_if(carrier.ab, [&effect](const ActiveEffect& earlier) {
        return earlier.image == effect.image && earlier.s_attacker == effect.s_attacker &&
               earlier.category == effect.category;
    });
    return carrier.addEffect(effect);
}

BuffOutcome landOn(Fighter& target, const ActiveEffect& effect, Random& random) {
    // The roll comes before the renewal, so a failed recast leaves the earlier stun running.
    if (failsToStun(effect, random)) {
        return {.kind = BuffOutcome::Kind::Refused};
    }
    return {.effect = renewEffect(target, effect)};
}

}  // namespace

ActiveEffect faintEffect(const Fighter& attacker) {
    // No strength is set: the basic hit has already rolled its own chance and adds this effect
    // directly, without passing failsToStun.
    return {.category = category::kDisable,
            .codes = {StatCode::Stun},
            .image = skill_image::kFaint,
            .duration = kFaintDuration,
            .interval = kFaintDuration,
            .s_attacker = &attacker};
}

ActiveEffect enrageEffect(const Fighter& boss) {
    return {.category = category::kSelfBuff,
            .s_stat_per = kEnrageStrength,
            .codes = {StatCode::Enrage},
            .image = skill_image::kEnrage,
            .duration = kEnrageDuration,
            .interval = kEnrageDuration,
            .s_attacker = &boss};
}

ActiveEffect effectOf(const SkillSpec& skill) {
    // In a skill, s_acp is the time between ticks, unlike the s_acp of a fighter's record, which
    // holds gauge and speed.
    return {.category = categoryOf(skill),
            .s_stat_per = skill.s_stat_per,
            .codes = codesOf(skill),
            .image = imageOf(skill),
            .duration = skill.s_con,
            .interval = skill.s_acp};
}

bool resistsDisabling(const Fighter& target, BattleType battleType) {
    return isNineHeroBattle(battleType) && target.side == Side::Enemy;
}

bool dodgesEffect(const Fighter& target, Category category, Random& random) {
    return category.isHarmful() && target.now.headBing &&
           rollPercent(cappedDodgeChance(target.now.dodge, target.data.s_hit), random);
}

bool isResistantBoss(const Fighter& target) {
    return target.statType != StatType::Ordinary && target.statType != StatType::BigBoss;
}

BuffOutcome applyEffectSkill(const SkillSpec& skill, Fighter& caster, Fighter& target,
                             BattleType battleType, Random& random) {
    ActiveEffect effect = effectOf(skill);
    if (dodgesEffect(target, effect.category, random)) {
        return {.kind = BuffOutcome::Kind::Missed};
    }
    effect.s_hpDot = overTimeLoss(skill, caster.rollDamage(random));
    // The caster must be set before renewEffect compares it, or the effects of different casters
    // would replace each other.
    effect.s_attacker = &caster;

    // Silence holds at once, so that the target cannot slip in a cast before its next step.
    target.now.silence |= effect.codes.has(StatCode::Silence);
    if (isImmuneTo(target, effect.category)) {
        return {.kind = BuffOutcome::Kind::Refused};
    }

    BuffOutcome outcome;
    // The target gets no lasting effect here, so neither the stun roll nor the bosses' resistance
    // applies.
    if (effect.category == category::kStrikeAndBuffCaster) {
        outcome = {.onCaster = true, .effect = renewEffect(caster, effect)};
    } else if (resistsDisabling(target, battleType) && effect.codes.isExactlyDisabling()) {
        // Only a list with a single disabling code ends here. One that pairs a stun with another
        // code goes on to landOn and lands whole.
        return {.kind = BuffOutcome::Kind::Resisted};
    } else {
        outcome = landOn(target, effect, random);
    }

    if (effect.codes.isExactly(StatCode::Immunity)) {
        // The caster is immune at once, without waiting for its next step, except after the one
        // skill number named here.
        caster.now.imm |= skill.s_skill != skill_number::kHolyLight;
        takeOff(target, [](const ActiveEffect& e) { return e.category.isHarmful(); });
    }
    return outcome;
}

BuffOutcome applyPetEffectSkill(const SkillSpec& skill, double damage, Fighter& target,
                                Random& random) {
    ActiveEffect effect = effectOf(skill);
    if (dodgesEffect(target, effect.category, random)) {
        return {.kind = BuffOutcome::Kind::Missed};
    }
    if (isImmuneTo(target, effect.category)) {
        return {.kind = BuffOutcome::Kind::Refused};
    }
    effect.s_hpDot = overTimeLoss(skill, damage);

    BuffOutcome outcome;
    // For the excluded category the outcome stays Applied but carries no effect id.
    if (effect.category != category::kStrikeAndBuffCaster) {
        outcome = landOn(target, effect, random);
    }
    if (effect.codes.isExactly(StatCode::Immunity)) {
        takeOff(target, [](const ActiveEffect& e) { return e.category == category::kDebuff; });
    }
    return outcome;
}

double effectSkillAmount(const SkillSpec& skill, const Fighter& caster, Random& random) {
    const double amount =
        std::ceil(caster.rollDamage(random) * skill.s_dmg / 100) + skill.s_fixed_dmg;
    return categoryOf(skill).isBeneficial() ? -amount : amount;
}

void cleanseByHeal(Fighter& target) {
    takeOff(target, [](const ActiveEffect& effect) {
        return effect.category == category::kDebuff || effect.codes.isExactly(StatCode::Stun);
    });
}

void stepEffects(Fighter& fighter, double timeUnits, const EffectTick& tick) {
    // The flags must stand before the first tick, because healing over time may depend on them.
    setHealFlags(fighter);
    // Walking from newest to oldest lets an entry be erased without skipping one, and it fixes the
    // order of the codes. With base defence 200, a 40 percent berserk added after a 50 percent
    // defence buff is applied first, giving 160 and then 240; added before the buff, it is applied
    // last and leaves 160.
    for (std::size_t i = fighter.ab.size(); i-- > 0;) {
        if (fighter.ab[i].countdown <= 0 && !tickEffect(fighter, fighter.ab[i], tick)) {
            // The list has changed under the index, so the step ends here.
            return;
        }
        // Fetched only after the tick, which may have moved the entries.
        ActiveEffect& effect = fighter.ab[i];
        if (effect.inForce()) {
            applyCodes(fighter, effect);
            effect.countdown -= timeUnits;
            effect.left -= timeUnits;
        } else {
            // The tick comes before this test, so an effect can still tick in the very step that
            // erases it.
            fighter.ab.erase(fighter.ab.begin() + static_cast<std::ptrdiff_t>(i));
        }
    }
}

}  // namespace brimhold::combat
