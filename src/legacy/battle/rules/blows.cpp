/*
 * Turns a raw amount into the Outcome of one blow, for the turn-based and the real-time engine. In
 * resolveHit the amount is scaled first, then meets defence, the target's effects, the life steal
 * and the critical bonus, in that order. Both resolvers use pierce, which may empty the target's
 * gauge. The counter owed in isCounter links calls: one hit may set it on its target, and that
 * unit's next resolveHit as attacker spends it.
 */
#include "legacy/battle/rules/blows.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/formulas.h"
#include "core/numbers.h"

namespace brimhold::legacy::battle {
namespace {

using combat::rollPercent;

constexpr double kAdvantageFactor = 1.2;
constexpr double kBrokenDefenceShare = 0.7;
constexpr double kLuckyCounterPercent = 50;
// The defence that halves real-time damage.
constexpr double kRealTimeDefenceScale = 200;

bool rollTenths(double tenths, Random& random) {
    return rollPercent(10 * tenths, random);
}

// The equipment's chances before a normal blow. Returns the defence that the blow then meets.
double pierce(Fighter& target, const Fighter& attacker, bool hurts, Outcome& outcome,
              Random& random) {
    // Rolled for heals too, while the gauge roll is drawn only for a blow that hurts. With dis_dmg
    // 3 the chance is 30 %, and a broken defence of 55 counts as floor(38.5) = 38.
    outcome.breaksDefence = rollTenths(attacker.data.dis_dmg, random);
    outcome.emptiesGauge = hurts && rollTenths(attacker.data.r_acp, random);
    if (outcome.emptiesGauge) {
        target.data.s_acp.gauge = 0;
    }
    return outcome.breaksDefence ? std::floor(target.now.def * kBrokenDefenceShare)
                                 : target.now.def;
}

// A code counts here only when it is the effect's only one.
void meetEffects(Fighter& target, double dmg, Outcome& outcome) {
    for (const ActiveEffect& effect : target.ab) {
        const StatCodes& codes = effect.codes;
        if (codes.isExactly(StatCode::Counter)) {
            target.isCounter = effect.s_stat_per;
        } else if (outcome.total < 0 && codes.isExactly(StatCode::Reflect)) {
            // Reflects a share of the damage before defence, not of what the target loses.
            outcome.reflected.push_back(std::floor(dmg * effect.s_stat_per / 100));
        } else if (outcome.total < 0 && codes.isExactly(StatCode::DamageCut)) {
            // Cuts compound, each rounded toward zero: -100 under cuts of 20 and 50 becomes -80,
            // then -40.
            outcome.total = std::ceil(outcome.total * (1 - effect.s_stat_per / 100));
        }
    }
}

void settleCounters(Fighter& target, Fighter& attacker, bool faints, Random& random) {
    // A unit that is striking back cannot bring on a lucky counter, so attacker.isCounter must
    // still be intact here and is cleared last.
    if (rollPercent(target.data.s_counter, random) && !attacker.isCounter) {
        target.isCounter = kLuckyCounterPercent;
    }
    if (faints || target.isFainted()) {
        target.isCounter.reset();
    }
    attacker.isCounter.reset();
}

}  // namespace

Outcome resolveHit(Fighter& target, Fighter& attacker, double dmg, BlowKind kind, Random& random) {
    const bool isNormal = kind == BlowKind::Normal;
    Outcome outcome;
    if (attacker.isCounter) {
        dmg = std::floor(dmg * *attacker.isCounter / 100);
    }
    outcome.advantage = combat::hasJobAdvantage(attacker.data.s_job, target.data.s_job);
    if (outcome.advantage) {
        dmg *= kAdvantageFactor;
    }

    const double def =
        isNormal ? pierce(target, attacker, dmg > 0, outcome, random) : target.now.def;
    outcome.total = dmg > 0 ? -std::ceil(combat::afterDefence(dmg, def)) : -dmg;
    outcome.faints = isNormal && outcome.total < 0 && rollPercent(attacker.data.s_faint, random);
    meetEffects(target, dmg, outcome);

    // Stands after the cuts and before the critical bonus, so the steal follows the reduced loss
    // and gains nothing from a critical hit.
    if (isNormal && outcome.total < 0 && attacker.data.hp_suction > 0) {
        outcome.stolen = -std::floor(outcome.total * attacker.data.hp_suction / 100);
    }
    outcome.critical = rollPercent(attacker.now.cri, random);
    if (outcome.critical) {
        outcome.total += roundHalfUp(outcome.total * attacker.now.fatal / 100);
    }
    settleCounters(target, attacker, outcome.faints, random);
    return outcome;
}

Outcome resolveRealTimeHit(Fighter& target, const Fighter& attacker, double dmg, Random& random) {
    Outcome outcome;
    const double def = pierce(target, attacker, dmg < 0, outcome, random);
    // A defence far below zero must not turn damage into a heal.
    const double divisor = std::max(1.0, kRealTimeDefenceScale + def);
    // Rounds toward zero: -55 against a defence of 100 gives -55 * 200 / 300 = -36.7, so 36 HP are
    // lost.
    outcome.total = dmg < 0 ? std::ceil(dmg * kRealTimeDefenceScale / divisor) : dmg;
    outcome.faints = outcome.total < 0 && rollPercent(attacker.data.s_faint, random);
    return outcome;
}

bool dodges(const Fighter& target, const Fighter& attacker, Random& random) {
    return rollPercent(combat::cappedDodgeChance(target.now.dodge, attacker.data.s_hit), random);
}

bool isRanged(Job job) {
    return job == Job::Magician || job == Job::Cleric;
}

}  // namespace brimhold::legacy::battle
