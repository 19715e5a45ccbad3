/*
 * Draws a bar of castable skills from the heroes, column by column, and picks one for auto play.
 * An offer holds plain pointers to its skill and hero, so it must not outlive them; since the
 * hero's state moves on after the draw, stillStands() checks again before a cast.
 */
#include "battle/rules/skill_offers.h"

#include <algorithm>

#include "core/random.h"

namespace brimhold::battle {
namespace {

using combat::Fighter;
using combat::Fighters;

constexpr double kOfferRatio = 2;
constexpr double kHurtRatio = 0.9;

std::vector<Offer> candidatesOf(const Fighters& heroes, int column) {
    std::vector<Offer> candidates;
    for (Fighter* hero : heroes) {
        // Job codes start at 1 and columns at 0, so column 0 gathers the heroes of job 1.
        if (codeOf(hero->data.s_job) != column + 1 || !hero->canCast()) {
            continue;
        }
        for (const auto& skill : hero->data.skillU) {
            if (skill && combat::isUsable(*skill, *hero)) {
                candidates.push_back({.skill = skill.get(), .hero = hero, .column = column});
            }
        }
    }
    return candidates;
}

bool isAnybodyHurt(const Fighters& field) {
    return std::ranges::any_of(field, [](const Fighter* fighter) {
        return fighter->live && fighter->hpRatio() <= kHurtRatio;
    });
}

}  // namespace

bool isOfferDue(const combat::SideDelay& delay) {
    return delay.ratio() > kOfferRatio;
}

std::vector<Offer> drawOffers(const Fighters& heroes, Random& random) {
    std::vector<Offer> offers;
    for (int column = 0; column < kOfferColumns; ++column) {
        std::vector<Offer> candidates = candidatesOf(heroes, column);
        random.shuffle(candidates);
        for (int slot = 0; slot < kOffersInColumn && slot < std::ssize(candidates); ++slot) {
            // The slot is set on the stored copy, as it is known only after the shuffle.
            offers.emplace_back(candidates[slot]).slot = slot;
        }
    }
    return offers;
}

bool stillStands(const Offer& offer) {
    return offer.hero->canCast() && offer.hero->data.s_mp.current >= offer.skill->s_mp;
}

std::size_t pickOffer(std::span<const Offer> offers, AutoPick style, const Fighters& field,
                      Random& random) {
    if (style == AutoPick::HealFirst && isAnybodyHurt(field)) {
        // Searches from the end, so of several heals the rightmost wins. The test comes before the
        // decrement because `place` is unsigned. Without a heal the random pick below decides.
        for (std::size_t place = offers.size(); place-- > 0;) {
            if (combat::categoryOf(*offers[place].skill) == combat::category::kHeal) {
                return place;
            }
        }
    }
    return random.between(0, static_cast<int>(offers.size()) - 1);
}

}  // namespace brimhold::battle
