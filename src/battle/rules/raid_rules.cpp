/*
 * Rolls the damage of one bomb from its even part of the total; a boss with 20000 HP loses 50 to
 * 100 per bomb.
 */
#include "battle/rules/raid_rules.h"

#include "core/numbers.h"
#include "core/random.h"

namespace brimhold::battle {
namespace {

constexpr double kLeastBombShare = 0.05;
constexpr double kMostBombShare = 0.10;

}  // namespace

int rollBombDamage(double maximumHp, Random& random) {
    return random.between(ceilToInt(maximumHp * kLeastBombShare / kBombCount),
                          ceilToInt(maximumHp * kMostBombShare / kBombCount));
}

}  // namespace brimhold::battle
