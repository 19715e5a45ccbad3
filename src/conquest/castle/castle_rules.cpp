/*
 * Answers the castle menus' questions on prices, garrisons and names from the tables and castles
 * that are passed in. It keeps no state of its own. Only `stationIn` changes what it is given; the
 * sorting works on its own copy, and the rest just read.
 */
#include "conquest/castle/castle_rules.h"

#include <fmt/core.h>

#include <algorithm>
#include <tuple>

#include "core/seconds.h"

namespace brimhold::conquest {
namespace {

constexpr int kCastleNameWeight = 10;

// Positions count from 1, so in a table of five rows position 5 reads index 4, while 0 and 6 give
// null.
template <class Row>
const Row* rowAt(std::span<const Row> table, int position) {
    return position >= 1 && position <= std::ssize(table) ? &table[position - 1] : nullptr;
}

}  // namespace

// Level 0 reads the first row. With five rows, level 5 asks for position 6 and so has no further
// upgrade.
std::optional<UpgradeCost> wallUpgradeCost(std::span<const ConquerWallSpec> walls, int wall_lv) {
    const ConquerWallSpec* row = rowAt(walls, wall_lv + 1);
    return row ? std::optional(UpgradeCost{row->upg_gold, row->upg_s_cnt}) : std::nullopt;
}

// The stone stays unset, which keeps it out of the cost line.
std::optional<UpgradeCost> quarryUpgradeCost(std::span<const ConquerQuarrySpec> quarries,
                                             int quarry_lv) {
    const ConquerQuarrySpec* row = rowAt(quarries, quarry_lv);
    return row ? std::optional(UpgradeCost{row->upg_gold}) : std::nullopt;
}

// Tuples compare from the left, so level 30 class 2 precedes level 30 class 1 whatever the jobs.
// Full ties keep their given order.
std::vector<Hero> sortedForDeployment(std::vector<Hero> heroes) {
    std::ranges::stable_sort(heroes, std::greater{}, [](const Hero& hero) {
        return std::tuple(hero.u_lev, hero.s_class, hero.s_job);
    });
    return heroes;
}

void stationIn(std::span<Castle> castles, Id ucc_idx, const Deployment& deployment) {
    for (Castle& castle : castles) {
        if (castle.ucc_idx == ucc_idx) {
            // The `continue` below keeps the new garrison from being cleared by its own heroes.
            castle.md_idx = 0;
            castle.deployment = deployment;
            continue;
        }
        for (const Id unit_idx : deployment.unit) {
            // The slot is emptied, not closed up: with hero 7 moving away, 5 and 7 become 5 and 0.
            std::ranges::replace(castle.deployment.unit, unit_idx, Id{0});
        }
        if (castle.deployment.pet == deployment.pet) {
            castle.deployment.pet = 0;
        }
    }
}

// Ask with a real index: 0 would match any empty slot.
bool isHeroDeployed(std::span<const Castle> castles, Id unit_idx) {
    return std::ranges::any_of(castles, [unit_idx](const Castle& castle) {
        return std::ranges::count(castle.deployment.unit, unit_idx) != 0;
    });
}

bool isPetDeployed(std::span<const Castle> castles, Id up_idx) {
    return std::ranges::any_of(
        castles, [up_idx](const Castle& castle) { return castle.deployment.pet == up_idx; });
}

TextRules castleNameRules(bool platformMarket) {
    TextRules rules = guildNameRules(platformMarket);
    rules.maxWeight = kCastleNameWeight;
    rules.strictAllowsEmpty = false;
    return rules;
}

std::string minutesAndSeconds(std::int64_t seconds) {
    return fmt::format("{}:{:02}", seconds / kMinute, seconds % kMinute);
}

}  // namespace brimhold::conquest
