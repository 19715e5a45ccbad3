/*
 * Advances one fighter by one step: its effects are summed into a Tally, and the sum is then
 * written to its bonuses, flags, HP and MP. Nothing is applied while the effect list is walked,
 * because a deadly tick ends in dead(), which empties that same list. Flags and regenerated MP
 * come before the skills are judged, since they decide what can be cast. Then a full gauge or a
 * castable skill sets attackready, and skillReady holds the slot, or 0 when the gauge did it.
 */
#include "proto/rules/stat_step.h"

#include <algorithm>

#include "combat/rules/formulas.h"
#include "core/random.h"
#include "proto/rules/vitals.h"

namespace brimhold::proto {
namespace {

// Frame units between two gains: of what the fighter's gear gives, and of what everybody gets.
constexpr double kRegenerationTime = 180;
constexpr double kSelfRegenerationTime = 60;
constexpr double kSelfMpGain = 3;
// Counted in calls of giveStat, not in frame units, so longer steps stretch the pause.
constexpr int kStepsBetweenAutoSkills = 17;

// What the effects on a fighter add up to in one step.
struct Tally {
    Bonuses bonuses;
    double thorns = 0;
    double hpGain = 0;
    double mpGain = 0;
    double hpLoss = 0;
    bool stun = false;
    bool silence = false;
    bool confusion = false;
    bool deathmark = false;
};

void tallyTick(Tally& tally, const Skill& skill, Random& random) {
    const double amount =
        rollBetween(skill.attacker_min_damage, skill.attacker_max_damage, random) * skill.dot_per /
        100;
    if (skill.category == combat::category::kHeal) {
        tally.hpGain += amount;
    } else if (skill.category == combat::category::kManaGain) {
        tally.mpGain += amount;
    } else if (skill.category.isHarmful() && skill.damage > 0) {
        tally.hpLoss += amount;
    }
}

// Shares are taken of the carrier's base stat, never of a bonus already summed, so effects add up:
// two AttackUp of 20 give 40 %, not 44 %.
void tallyCode(Tally& tally, const Fighter& carrier, StatCode code, double per, Random& random) {
    Bonuses& bonuses = tally.bonuses;
    switch (code) {
        case StatCode::Berserk:
            // Berserk costs half as much defence as it gives attack: at 30, a defence of 200 loses
            // 30, and the fall through adds 30 % to both damage bounds.
            bonuses.defence -= carrier.defence * per / 200;
            [[fallthrough]];
        case StatCode::AttackUp:
            bonuses.min_damage += carrier.min_damage * per / 100;
            bonuses.max_damage += carrier.max_damage * per / 100;
            break;
        case StatCode::DefenceUp:
            bonuses.defence += carrier.defence * per / 100;
            break;
        case StatCode::CriticalChance:
            // Added as points, while the other bonuses are shares of a stat.
            bonuses.critical_rate += per;
            break;
        case StatCode::CriticalBonus:
            bonuses.critical_damage_bonus_rate += carrier.critical_damage_bonus_rate * per / 100;
            break;
        case StatCode::DodgeUp:
            bonuses.dodge += carrier.dodge_rate * per / 100;
            break;
        case StatCode::Reflect:
            tally.thorns += rollBetween(carrier.min_damage, carrier.max_damage, random) * per / 100;
            break;
        case StatCode::Stun:
            tally.stun = true;
            break;
        case StatCode::Silence:
            tally.silence = true;
            break;
        case StatCode::Confusion:
            tally.confusion = true;
            break;
        case StatCode::Deathmark:
            tally.deathmark = true;
            break;
        default:
            break;
    }
}

// An effect whose time ran out in the step before counts once more, and then goes.
Tally runEffects(Fighter& fighter, double frames, Random& random) {
    Tally tally;
    // Backwards, so that erasing an entry shifts only those already visited.
    for (auto i = std::ssize(fighter.effects) - 1; i >= 0; --i) {
        Effect& effect = fighter.effects[i];
        const Skill& skill = *effect.skilldata;
        if (effect.runtime > 0) {
            effect.runtime -= frames;
            // nextgentime is the remaining time at which the next tick falls due. With an acp of
            // 59 and a mark of 240, the tick comes once runtime is at 240 or less, and the mark
            // moves to 180. A step gives one tick at most, however long it is.
            if (skill.acp > 0 && effect.runtime <= effect.nextgentime) {
                effect.nextgentime -= skill.acp + 1;
                tallyTick(tally, skill, random);
            }
        } else {
            fighter.onEffectRemoved(effect);
            fighter.effects.erase(fighter.effects.begin() + i);
        }
        for (const StatCode code : skill.stat_idx) {
            tallyCode(tally, fighter, code, skill.stat_per, random);
        }
    }
    return tally;
}

// True when the counter has filled, and starts again.
bool fills(double& timestack, double frames, double full) {
    timestack += frames;
    if (timestack < full) {
        return false;
    }
    // The surplus is dropped: steps of 7 against 60 fill at 63, and the count restarts at 0, not
    // at 3.
    timestack = 0;
    return true;
}

void regenerate(Fighter& fighter, double frames) {
    if (fighter.mpgen > 0 && fills(fighter.mpgen_timestack, frames, kRegenerationTime)) {
        recoverMP(fighter, {fighter.mpgen});
    }
    if (fighter.hpgen > 0 && fills(fighter.hpgen_timestack, frames, kRegenerationTime)) {
        recoverHP(fighter, {fighter.hpgen});
    }
    if (fills(fighter.self_mpgen_timestack, frames, kSelfRegenerationTime)) {
        recoverMP(fighter, {.damage = kSelfMpGain, .show = false});
    }
}

void applyTicks(Fighter& fighter, const Tally& tally) {
    // Gains go in before the loss, so healing can save a fighter: 10 HP with a gain of 5 and a
    // loss of 12 leaves 3.
    if (tally.hpGain > 0) {
        recoverHP(fighter, {tally.hpGain});
    }
    if (tally.mpGain > 0) {
        recoverMP(fighter, {tally.mpGain});
    }
    if (tally.hpLoss > 0) {
        rawDamageHP(fighter, {tally.hpLoss});
    }
}

void applyFlags(Fighter& fighter, const Tally& tally) {
    // Overwritten in every step, so a state lasts just as long as some effect still reports it.
    fighter.deathmark = tally.deathmark;
    fighter.stunned = tally.stun;
    fighter.silence = tally.silence;
    fighter.isTemptated = tally.confusion;
    if (tally.stun) {
        removeACP(fighter);
    }
    if (tally.silence) {
        // Drops the chosen skill but leaves attackready alone, so a turn already earned goes on
        // with slot 0.
        fighter.skillReady = 0;
    }
}

bool canCast(Fighter& fighter, int slot) {
    return !fighter.stunned && !fighter.silence && fighter.cooldown(slot) <= 0 &&
           fighter.cur_mp >= fighter.skill(slot).mp;
}

void judgeSwitches(Fighter& fighter) {
    for (int slot = 1; fighter.skillbar && slot <= fighter.max_skills(); ++slot) {
        SkillSwitch& button = fighter.skillbar->at(slot);
        if (canCast(fighter, slot)) {
            button.setAvailable();
        } else {
            button.setDisable();
            // An order does not outlast the moment in which its skill becomes uncastable; the
            // switch has to be set again.
            button.release();
        }
    }
}

void chargeGauge(Fighter& fighter, double frames) {
    if (fighter.stunned) {
        return;
    }
    fighter.acpgen = fighter.static_acpgen * frames;
    if (!fighter.attackready && fighter.cur_acp >= combat::kFullGauge) {
        fighter.attackready = true;
        fighter.skillReady = 0;
    }
}

void coolDown(Fighter& fighter, double frames) {
    for (int slot = 1; slot <= fighter.max_skills(); ++slot) {
        double& left = fighter.cooldown(slot);
        left = std::max(0.0, left - frames);
        if (fighter.skillbar) {
            fighter.skillbar->at(slot).cover = combat::ratio(left, fighter.skill(slot).delay);
        }
    }
}

// A skill needs no full gauge.
void tryToReady(Fighter& fighter, int slot) {
    // The pause that an automatic fighter takes holds back its ordered skills as well.
    if (fighter.attackready || fighter.autoskillcooldown > 0 || !canCast(fighter, slot)) {
        return;
    }
    fighter.attackready = true;
    fighter.skillReady = slot;
    if (fighter.isAuto) {
        fighter.autoskillcooldown = kStepsBetweenAutoSkills;
    }
}

void chooseSkill(Fighter& fighter, Random& random) {
    // The lowest activated slot that can be cast wins, as attackready then turns the others away.
    for (int slot = 1; fighter.skillbar && slot <= fighter.max_skills(); ++slot) {
        if (fighter.getSkillActivate(slot)) {
            tryToReady(fighter, slot);
        }
    }
    if (fighter.isAuto && fighter.max_skills() > 0) {
        // One slot is drawn per step; if it cannot be cast, the fighter waits for another draw.
        tryToReady(fighter, random.between(1, fighter.max_skills()));
    }
}

}  // namespace

void giveStat(Fighter& fighter, double frames, Random& random) {
    // There is no cap here, so the gauge may end above full, where it stops growing.
    if (fighter.cur_acp < combat::kFullGauge) {
        fighter.cur_acp += fighter.acpgen;
    }
    if (fighter.autoskillcooldown > 0) {
        --fighter.autoskillcooldown;
    }
    refreshStat(fighter, frames, random);
}

void refreshStat(Fighter& fighter, double frames, Random& random) {
    if (!fighter.live) {
        return;
    }
    const Tally tally = runEffects(fighter, frames, random);
    fighter.buffeffects = tally.bonuses;
    fighter.thorns_damage = tally.thorns;
    regenerate(fighter, frames);
    applyTicks(fighter, tally);
    applyFlags(fighter, tally);
    if (fighter.cur_hp <= 0) {
        dead(fighter);
    }
    // The switches are judged before the cooldowns drop, and the choice is made after.
    judgeSwitches(fighter);
    // Comes before the choice, so a gauge that fills in this step takes the turn ahead of any
    // skill.
    chargeGauge(fighter, frames);
    // A cooldown that ends here frees the skill for the automatic choice at once, but its button
    // only in the next step.
    coolDown(fighter, frames);
    chooseSkill(fighter, random);
}

}  // namespace brimhold::proto
