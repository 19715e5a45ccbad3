/*
 * Reads the castles out of a reply, turning loose number lists into cells and keeping no more than
 * the first kLeadingGuilds guilds.
 */
#include "conquest/reports/territories.h"

#include <algorithm>

#include "core/fields.h"

namespace brimhold::conquest {
namespace {

// Without the pairs that lack a coordinate.
std::vector<Territories::Cell> cellsOf(const std::vector<std::vector<int>>& pairs) {
    std::vector<Territories::Cell> cells;
    for (const std::vector<int>& pair : pairs) {
        if (pair.size() > 1) {
            cells.push_back({pair[0], pair[1]});
        }
    }
    return cells;
}

}  // namespace

void Territories::Guild::fields(Fields& f) {
    std::vector<std::vector<int>> pairs;
    f("ucg_idx", ucg_idx);
    f("xy", pairs);
    xy = cellsOf(pairs);
    // A dropped pair makes the counts differ: three pairs with one too short leave two cells and
    // give false.
    isWhole = xy.size() == pairs.size();
}

void Territories::fields(Fields& f) {
    std::vector<std::vector<int>> pairs;
    f.required("ALL", guilds);
    f("MY", pairs);
    own = cellsOf(pairs);
    // The minimum keeps resize from padding a shorter list with empty guilds.
    guilds.resize(std::min<std::size_t>(guilds.size(), kLeadingGuilds));
}

}  // namespace brimhold::conquest
