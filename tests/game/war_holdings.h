// What the player holds in the war and in a guild, in a form that can be compared and printed. What
// time and the computer players change by themselves is left out where it can be.
#pragma once

#include <optional>
#include <ostream>
#include <set>
#include <string>

#include "tools/drive/driver.h"

namespace brimhold {

struct WarHoldings {
    using Lines = std::set<std::string>;

    // What the client has at hand: the castles while the map is open, and the guild once fetched.
    static WarHoldings heldBy(const drive::Driver& client);
    // What the client is told when it asks anew.
    static WarHoldings fetchedBy(drive::Driver& client);

    bool operator==(const WarHoldings&) const = default;

    std::optional<Lines> castles;
    std::optional<Lines> guild;
};

std::ostream& operator<<(std::ostream& out, const WarHoldings& holdings);

}  // namespace brimhold
