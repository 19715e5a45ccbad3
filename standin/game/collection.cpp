/*
 * Picks at random among the designs of a set that the player has had least often, counting both
 * pieces crafted and designs still held.
 */
#include "standin/game/collection.h"

#include "standin/game/inventory.h"

namespace brimhold::standin {

int drawDesign(Context& c, const Row& set) {
    const std::map<int, int>& crafted = c.state<Collection>().crafted;
    std::map<int, std::vector<int>> designs;  // by how often the player has had them
    for (int piece = 0; piece < kPiecesInSet; ++piece) {
        const int design = set.integer("design") + piece;
        const auto used = crafted.find(set.integer("first") + piece);
        const int times = used == crafted.end() ? 0 : used->second;
        // The map is sorted, so its first entry holds the least-had designs: counts of 2, 0 and 0
        // leave the last two to draw from.
        designs[times + countItems(c.account, design)].push_back(design);
    }
    return c.random.pick(designs.begin()->second);
}

}  // namespace brimhold::standin
