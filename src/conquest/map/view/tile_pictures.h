// The pictures of castles and land. They are held for the whole visit, so that a drag loads none.
#pragma once

#include <map>
#include <vector>

#include "conquest/map/world/grid.h"
#include "engine/display/node.h"

namespace brimhold {
class Random;
class Resources;
}  // namespace brimhold

namespace brimhold::conquest {

class TilePictures {
public:
    TilePictures(const Resources& resources, Random& random);

    // Land comes in several looks, of which each cell keeps one. For a cell that is not loaded some
    // land is drawn by lot.
    const TextureRef& pick(TileType type, Cell cell);

private:
    Random& random_;
    std::map<TileType, std::vector<TextureRef>> looks_;
};

}  // namespace brimhold::conquest
