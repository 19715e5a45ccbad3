// Which skill is offered to a player whose heroes have no skill bars.
#pragma once

#include "proto/rules/targets.h"

namespace brimhold::proto {

struct Offer {
    Fighter* caster = nullptr;
    int slot = 0;

    bool operator==(const Offer&) const = default;
};

// Asks each living hero of the job in turn for one of its first two skills, drawn by lot, and takes
// the first that is ready, not yet ordered and not the offer `beside` it.
std::optional<Offer> drawOffer(const Roster& roster, Job job, std::optional<Offer> beside,
                               Random& random);

// Its hero has fallen, or cannot cast.
bool hasLapsed(const Offer& offer);

}  // namespace brimhold::proto
