/*
 * Finds an item id in a table of ranges and, for chapter materials, works out the chapter and
 * stage from the position within the range.
 */
#include "common/items/material_origin.h"

namespace brimhold {
namespace {

using Spot = MaterialOrigin::Place;

struct IdRange {
    int first;
    int last;
    Spot place;
    int firstChapter = 0;  // Each chapter from this one on has two materials.
};

// Both ends belong to a range and no two ranges overlap, so their order does not affect the
// result.
constexpr IdRange kRanges[] = {
    {954, 989, Spot::Chapter, 1},  {1419, 1428, Spot::Chapter, 19}, {990, 991, Spot::HeroTower},
    {1433, 1433, Spot::HeroTower}, {1429, 1432, Spot::Ruins},       {992, 993, Spot::Shop},
    {310, 315, Spot::Shop},        {660, 701, Spot::Equipment},     {1584, 1595, Spot::Equipment},
};

}  // namespace

MaterialOrigin materialOrigin(int item_idx) {
    for (const auto& [first, last, place, firstChapter] : kRanges) {
        if (item_idx < first || item_idx > last) {
            continue;
        }
        // Id 957 has offset 3, which gives chapter 1 + 3 / 2 = 2 and stage 1 - 1 = 0; 956 is the
        // same chapter with stage 1.
        const int offset = item_idx - first;
        return place == Spot::Chapter
                   ? MaterialOrigin{place, firstChapter + offset / 2, 1 - offset % 2}
                   : MaterialOrigin{place};
    }
    return {};
}

}  // namespace brimhold
