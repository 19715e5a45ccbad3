// What a bomb takes from a raid boss, what an attempt has dealt, and whether another may follow.
#pragma once

#include <cstdint>
#include <optional>

namespace brimhold {
class Random;
}

namespace brimhold::battle {

inline constexpr int kBombCount = 20;

// All bombs together take about 5 to 10 % of the boss's full HP.
int rollBombDamage(double maximumHp, Random& random);

// Below 0 when the boss has healed beyond where it began.
std::int64_t raidDamage(double beginHp, double hpLeft);

// What another attempt costs and what the player has.
struct RetryTerms {
    bool bomb = false;
    std::int64_t bombPrice = 0;
    std::int64_t gold = 0;
    int bp = 0;

    bool lacksGold() const { return bomb && gold < bombPrice; }
};

inline constexpr int kRaidBp = 1;

enum class Shortage { Gold, Bp };

// BP come first, since no attempt can do without them.
std::optional<Shortage> shortageOf(const RetryTerms& terms);

}  // namespace brimhold::battle
