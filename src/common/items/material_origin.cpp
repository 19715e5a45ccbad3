#include "common/items/material_origin.h"

namespace brimhold {
namespace {

using Place = MaterialOrigin::Place;

struct IdRange {
    int first;
    int last;
    Place place;
    int firstChapter = 0;  // Each chapter from this one on has two materials.
};

constexpr IdRange kRanges[] = {
    {954, 989, Place::Chapter, 1}, {1419, 1428, Place::Chapter, 19}, {990, 991, Place::HeroTower},
    {1429, 1432, Place::Ruins},    {992, 993, Place::Shop},          {310, 315, Place::Shop},
    {660, 701, Place::Equipment},  {1584, 1595, Place::Equipment},
};

}  // namespace

MaterialOrigin materialOrigin(int item_idx) {
    for (const IdRange& range : kRanges) {
        if (item_idx < range.first || item_idx > range.last) {
            continue;
        }
        if (range.place != Place::Chapter) {
            return {.place = range.place};
        }
        const int offset = item_idx - range.first;
        return {.place = Place::Chapter,
                .chapter = range.firstChapter + offset / 2,
                .stage = 1 - offset % 2};
    }
    return {};
}

}  // namespace brimhold
