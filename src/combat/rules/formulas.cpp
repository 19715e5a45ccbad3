#include "combat/rules/formulas.h"

#include <algorithm>
#include <cmath>

#include "core/numbers.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

// The defence that halves damage.
constexpr double kDefenceScale = 300;
constexpr double kMaxCriticalChance = 60;
// Each such amount of critical rating halves the distance to the highest chance.
constexpr double kCriticalRatingScale = 1000;
constexpr double kMaxDodgeChance = 80;

}  // namespace

double ratio(double part, double whole) {
    return whole > 0 ? part / whole : 0;
}

double afterDefence(double amount, double defence) {
    // Debuffs can take defence below zero, which raises the damage. They must not reach the pole
    // of the formula, beyond which damage would heal.
    return amount * kDefenceScale / std::max(1.0, kDefenceScale + defence);
}

bool hasJobAdvantage(Job attacker, Job target) {
    return (attacker == Job::Warrior && target == Job::Thief) ||
           (attacker == Job::Magician && target == Job::Warrior) ||
           (attacker == Job::Thief && target == Job::Magician);
}

double criticalChance(double rating, double bonus) {
    const double missing = kMaxCriticalChance * std::exp2(-rating / kCriticalRatingScale);
    return roundHalfUp(kMaxCriticalChance - missing + bonus);
}

double cappedDodgeChance(double dodge, double hit) {
    return std::clamp((dodge - hit) / 10, 0.0, kMaxDodgeChance);
}

bool rollPercent(double percent, Random& random) {
    return percent * 10 >= random.between(1, 1000);
}

}  // namespace brimhold::combat
