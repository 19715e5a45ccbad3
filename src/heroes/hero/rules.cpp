/*
 * Answers questions about heroes from the player's data and the game's specs: progress, terms of
 * hire, possible training, listing order and the next evolution step. Nothing here changes that
 * data; the lists are sorted as copies. An answer holds only for the moment of the call, so pages
 * ask again after a change. canHireNow() rests on hireState() and hirePrices(), which keeps the
 * marks in step with the hire panel.
 */
#include "heroes/hero/rules.h"

#include <algorithm>
#include <tuple>

#include "common/heroes/hero_rules.h"
#include "core/numbers.h"
#include "data/player_data.h"

namespace brimhold::heroes {
namespace {

// Less than this would be a sliver on the bar.
constexpr double kLeastShownExperience = 1.0 / 285;
constexpr int kStoneRanks = 4;

}  // namespace

Experience experienceOf(const Hero& hero) {
    // No next threshold means that there is no further level. The early return also keeps the
    // division below from dividing by zero.
    if (hero.u_nextexp == 0) {
        return {.filled = 1, .text = "MAX"};
    }
    const double ratio = static_cast<double>(hero.u_exp) / static_cast<double>(hero.u_nextexp);
    // With 1 of 400 the ratio is 0.0025, below 1/285, so the bar stays empty; 2 of 400 gives 0.005
    // and shows. The percentage is rounded down, so 399 of 400 reads 99%.
    return {.filled = ratio < kLeastShownExperience ? 0 : static_cast<float>(std::min(ratio, 1.0)),
            .text = std::to_string(floorToInt(ratio * 100)) + "%"};
}

// The order of the checks matters: unreleased outranks owned, and owned outranks the hire rule. A
// hero the player already has is thus reported as owned even if its kind is never for hire.
HireState hireState(const PlayerData& data, const UnitSpec& kind) {
    if (!kind.open_yn) {
        return HireState::Unreleased;
    }
    if (data.heroes.findKind(kind.s_idx)) {
        return HireState::Owned;
    }
    switch (kind.s_open) {
        case HireRule::Always:
            return HireState::ForHire;
        case HireRule::AfterChapter:
            return data.progress.isChapterCleared(kind.s_term) ? HireState::ForHire
                                                               : HireState::ChapterLocked;
        case HireRule::Never:
            return HireState::NeverForHire;
    }
    // Reached when the game data holds a rule other than the three above.
    return HireState::Unoffered;
}

// Amounts of zero stay in the list; whoever displays it has to leave them out.
std::vector<Price> hirePrices(const UnitSpec& kind, HireOffer offer) {
    std::vector<Price> prices{{Currency::Honor, kind.s_honor}, {Currency::Gold, kind.s_gold}};
    if (offer == HireOffer::AtHigherLevel) {
        prices.push_back({Currency::Ruby, kind.s_set_ruby});
    }
    return prices;
}

bool canHireNow(const PlayerData& data, const UnitSpec& kind) {
    return hireState(data, kind) == HireState::ForHire &&
           std::ranges::all_of(hirePrices(kind, HireOffer::Normal), [&](const Price& price) {
               return canPay(data.player.getPersonal(), price);
           });
}

// Looks up the row for the skill's present level. A skill without such a row, an empty slot for
// instance, counts as not raisable, as does one at the hero's skill limit.
bool hasSkillToRaise(const Specs& specs, const Hero& hero) {
    const auto canBeRaised = [&](const SkillLevel& skill) {
        const SkillSpec* row = specs.skillInfo(skill.skill, skill.lv);
        return row != nullptr && row->s_learn_lv <= hero.u_lev && skill.lv < hero.skill_lv_max;
    };
    return std::any_of(hero.skills.begin(), hero.skills.begin() + kTrainedSkills, canBeRaised);
}

std::vector<Hero> trainingOrder(const PlayerData& data) {
    const PartySlots party = data.formations.party().heroes;
    std::vector<Hero> heroes = data.heroes.all();
    for (Hero& hero : heroes) {
        // The flag is set on the copies, before sorting, so that members known only from the
        // formation also move to the front.
        hero.isbattle = hero.isbattle || std::ranges::count(party, hero.unit_idx) > 0;
    }
    sortPartyFirst(heroes);
    return heroes;
}

std::vector<Hero> evolutionOrder(std::vector<Hero> heroes, Job job) {
    const bool all = job == Job::None;
    std::erase_if(heroes, [&](const Hero& hero) { return !all && hero.s_job != job; });
    // False sorts before true, which brings the party to the front, and the minus signs turn class
    // and level into descending order. Level counts only when all jobs are listed: there a hero of
    // level 30 precedes one of level 20 in the same class, while within a single job the index
    // decides.
    std::ranges::sort(heroes, {}, [all](const Hero& hero) {
        return std::tuple(!hero.isbattle, -hero.s_class, all ? -hero.u_lev : 0, hero.u_idx,
                          hero.unit_idx);
    });
    return heroes;
}

std::optional<EvolutionDemand> evolutionDemand(const PlayerData& data, const Hero& hero) {
    const std::vector<EvolveSpec>& steps = data.specs.getEvolve();
    const auto next = std::ranges::find(steps, hero.u_buildup_lv + 1, &EvolveSpec::s_step);
    // A hero at step 3 looks for the row of step 4. The missing row has to be ruled out here,
    // before the iterator is read below.
    if (hero.u_buildup_lv >= kTopEvolutionStep || next == steps.end()) {
        return std::nullopt;
    }
    const int rank = stoneRank(next->item_idx);
    if (rank < 1 || rank > kStoneRanks) {
        return std::nullopt;
    }
    return EvolutionDemand{.rank = rank,
                           .stonesNeeded = next->num,
                           .stonesOwned = data.items.itemNumCheck(next->item_idx),
                           .levelNeeded = next->limit_lv,
                           .hasLevel = hero.u_lev >= next->limit_lv};
}

}  // namespace brimhold::heroes
