/*
 * Picks a skill to offer from the living heroes' switches, and tells when an offer no longer
 * holds.
 */
#include "proto/rules/offers.h"

#include "core/random.h"

namespace brimhold::proto {
namespace {

constexpr int kOfferedSlots = 2;

}  // namespace

std::optional<Offer> drawOffer(const Roster& roster, Job job, std::optional<Offer> beside,
                               Random& random) {
    for (Fighter* hero : roster.getLivePlayers()) {
        if (hero->job_type != job) {
            continue;
        }
        // Each hero gets a single draw, so none may be offered although a hero's other slot is
        // ready. Slot 2 is there even for a hero with one skill, since addSkillSwitches makes at
        // least two.
        const Offer offer{hero, random.between(1, kOfferedSlots)};
        if (offer != beside && hero->skillAvailable(offer.slot) &&
            !hero->getSkillActivate(offer.slot)) {
            return offer;
        }
    }
    return std::nullopt;
}

bool hasLapsed(const Offer& offer) {
    return !offer.caster->live || offer.caster->silence || offer.caster->stunned;
}

}  // namespace brimhold::proto
