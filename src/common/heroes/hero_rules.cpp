/*
 * Derives stars, stone ranks, party flags and sort order from plain hero and spec values, so that
 * screens agree on them.
 */
#include "common/heroes/hero_rules.h"

#include <algorithm>
#include <tuple>

#include "data/player_data.h"

namespace brimhold {
namespace {

constexpr int kMostStars = 4;
constexpr int kFirstStone = 1626;

}  // namespace

// The class is held within 0 to 8. Class 3 gives three silver stars, 6 gives two gold ones, and 11
// counts as 8, so four gold.
ClassStars classStars(int heroOrPetClass) {
    const int rank = std::clamp(heroOrPetClass, 0, 2 * kMostStars);
    const bool gold = rank > kMostStars;
    return {.count = gold ? rank - kMostStars : rank, .gold = gold};
}

// Item 1626 has rank 1 and 1628 rank 3; lower ids give 0.
int stoneRank(int item_idx) {
    return std::max(item_idx - kFirstStone + 1, 0);
}

int evolutionRank(const Specs& specs, int step) {
    const auto& rows = specs.getEvolve();
    const auto row = std::ranges::find(rows, step, &EvolveSpec::s_step);
    return row == rows.end() ? 0 : stoneRank(row->item_idx);
}

void refreshBattleFlags(PlayerData& data) {
    data.heroes.markParty(data.formations.party().heroes);
}

// The sort is descending, so the negated `unit_idx` puts the lower id first among equals. It
// trusts `isbattle`, so refreshBattleFlags() has to run before the heroes are copied out.
void sortPartyFirst(std::vector<Hero>& heroes) {
    std::ranges::sort(heroes, std::greater{}, [](const Hero& hero) {
        return std::tuple(hero.isbattle, hero.u_lev, hero.s_class, hero.s_job, -hero.unit_idx);
    });
}

}  // namespace brimhold
