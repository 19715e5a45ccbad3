// What the player has crafted, and which design comes next.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

inline constexpr int kPiecesInSet = 14;

struct Collection {
    static constexpr auto kName = "collection";
    std::map<int, int> crafted;  // how often, by item id
    std::vector<int> paidSets;   // by their `look`
    BRIMHOLD_FIELDS(crafted, paidSets)

    bool isPaid(const Row& set) const {
        return std::ranges::count(paidSets, set.integer("look")) > 0;
    }
};

// A design of that row of GearSet.tsv: one of those that the player has had least often, so that a
// set fills up without many a design coming twice.
int drawDesign(Context& c, const Row& set);

}  // namespace brimhold::standin
