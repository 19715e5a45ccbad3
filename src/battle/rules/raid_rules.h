// What the bombs take from a raid boss.
#pragma once

namespace brimhold {
class Random;
}

namespace brimhold::battle {

inline constexpr int kBombCount = 20;

// All bombs together take about 5 to 10 % of the boss's full HP.
int rollBombDamage(double maximumHp, Random& random);

}  // namespace brimhold::battle
