/*
 * Changes HP and MP and keeps both within their bounds. applyLoss handles damage and gains alike,
 * sending gains of HP through the fighter's healing ailments first; stepRegeneration uses it for
 * the steady MP.
 */
#include "combat/rules/vitals.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/fighter.h"
#include "core/numbers.h"

namespace brimhold::combat {
namespace {

constexpr double kManaPeriod = 60;
constexpr double kManaPerPeriod = 3;
constexpr double kRegenerationPeriod = 300;

// What becomes of a gain of HP, as a loss.
std::optional<double> lossFromHeal(const Fighter& fighter, double gain) {
    // Tested before removeHeal, so a fighter with both is hurt: a gain of 30 becomes a loss of 15.
    if (fighter.now.reverseHeal) {
        return roundHalfUp(gain / 2);
    }
    if (fighter.now.removeHeal) {
        return std::nullopt;
    }
    // With nerf.heal at 30, a gain of 55 becomes 38.5 and counts as 38. At 100 or more nothing is
    // gained.
    const double percentLeft = std::max(0.0, 100 - fighter.nerf.heal);
    return -std::trunc(gain * percentLeft / 100);
}

}  // namespace

std::optional<double> applyLoss(Fighter& fighter, Vital vital, double loss) {
    if (!fighter.live || fighter.data.s_hp.current <= 0) {
        return std::nullopt;
    }
    // Zero becomes 1 first, so it is never treated as a heal.
    std::optional<double> counted = loss == 0 ? 1 : loss;
    if (vital == Vital::Hp && loss < 0) {
        counted = lossFromHeal(fighter, -loss);
    }
    if (counted) {
        (vital == Vital::Hp ? fighter.data.s_hp : fighter.data.s_mp).current -= *counted;
        clampVitals(fighter);
    }
    return counted;
}

void clampVitals(Fighter& fighter) {
    for (auto* pool : {&fighter.data.s_hp, &fighter.data.s_mp}) {
        pool->current = std::max(0.0, std::min(pool->current, pool->maximum));
    }
}

bool stepRegeneration(Fighter& fighter, double timeUnits) {
    fighter.manaClock += timeUnits;
    if (fighter.manaClock >= kManaPeriod) {
        applyLoss(fighter, Vital::Mp, -kManaPerPeriod);
        // Restarts from 0, so one step pays out once at most, however long it was.
        fighter.manaClock = 0;
    }
    fighter.regenerationClock += timeUnits;
    if (fighter.regenerationClock < kRegenerationPeriod) {
        return false;
    }
    fighter.regenerationClock = 0;
    return true;
}

}  // namespace brimhold::combat
