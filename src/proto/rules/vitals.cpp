/*
 * Holds the changes to a fighter's HP, MP and gauge, and the rolls behind a blow. A hit goes
 * through damageHP, which works out what job and defence leave of it, and on to rawDamageHP, which
 * takes it off and ends in dead() at 0. Effect ticks enter at rawDamageHP and so meet no defence.
 */
#include "proto/rules/vitals.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/formulas.h"
#include "core/numbers.h"
#include "core/random.h"

namespace brimhold::proto {
namespace {

constexpr double kJobAdvantage = 1.3;
constexpr double kCutDefence = 0.7;
constexpr int kPerMille = 1000;

void tell(Fighter& target, Change change, Amount amount) {
    if (amount.show) {
        target.showAmount(change, amount.damage);
    }
}

}  // namespace

void damageHP(Fighter& target, const DamageRequest& request) {
    double amount = request.damage;
    if (!request.ignoreBalance && combat::hasJobAdvantage(request.attacker_job, target.job_type)) {
        amount *= kJobAdvantage;
    }
    if (!request.ignoreDefence) {
        double defence = target.defence + target.buffeffects.defence;
        if (request.reduceDefence) {
            // Base and bonus defence are cut together and rounded down: 101 gives 70.7, hence 70.
            defence = std::floor(kCutDefence * defence);
        }
        amount = std::ceil(combat::afterDefence(amount, defence));
    }
    rawDamageHP(target, {amount, request.show});
}

void rawDamageHP(Fighter& target, Amount amount) {
    // Shows the full blow, even where less HP is left to lose.
    tell(target, Change::HpLoss, amount);
    target.cur_hp -= amount.damage;
    if (target.cur_hp <= 0) {
        dead(target);
    }
}

void damageMP(Fighter& target, Amount amount) {
    tell(target, Change::Mp, amount);
    target.cur_mp = std::max(0.0, target.cur_mp - amount.damage);
}

void recoverHP(Fighter& target, Amount amount) {
    tell(target, Change::HpGain, amount);
    target.cur_hp = std::min(target.max_hp, target.cur_hp + amount.damage);
}

void recoverMP(Fighter& target, Amount amount) {
    tell(target, Change::Mp, amount);
    target.cur_mp = std::min(target.max_mp, target.cur_mp + amount.damage);
}

void giveACP(Fighter& target, double points) {
    target.cur_acp = std::min(combat::kFullGauge, target.cur_acp + points);
}

void removeACP(Fighter& target) {
    target.cur_acp = 0;
}

void dead(Fighter& target) {
    target.cur_hp = 0;
    // The flag falls before the calls below, so a second death, even one set off by onDeath, only
    // puts the HP to 0.
    if (!std::exchange(target.live, false)) {
        return;
    }
    target.onDeath();
    while (!target.effects.empty()) {
        // The callback gets the effect before it is destroyed.
        target.onEffectRemoved(target.effects.back());
        target.effects.pop_back();
    }
}

DamageRequest blowOf(const Fighter& attacker, double damage) {
    return {.damage = damage,
            .attacker_job = attacker.job_type,
            .reduceDefence = attacker.ignore_defence_rate};
}

bool rollMiss(const Fighter& attacker, const Fighter& target, Random& random) {
    // A dodge_rate of 150 against a hit_rate of 50 leaves 100 in 1000, so one blow in ten misses.
    // A stunned target is hit without a roll.
    return !target.stunned && target.dodge_rate - attacker.hit_rate >= random.between(1, kPerMille);
}

int rollBetween(double low, double high, Random& random) {
    return random.between(floorToInt(low), floorToInt(high));
}

}  // namespace brimhold::proto
