// Where the leading guilds and the player hold castles, and how far the map of them can be moved.
#pragma once

#include <vector>

#include "core/numbers.h"

namespace brimhold {
class Fields;
}

namespace brimhold::conquest {

inline constexpr int kLeadingGuilds = 10;

struct Territories {
    struct Cell {
        int x = 0;
        int y = 0;
    };
    struct Guild {
        Id ucg_idx = 0;
        std::vector<Cell> xy;
        bool isWhole = true;  // Every castle came with both coordinates.

        void fields(Fields& f);
    };

    std::vector<Guild> guilds;  // At most ten. Their order gives them their colours.
    std::vector<Cell> own;

    void fields(Fields& f);
};

// The map's place along one axis after the finger has moved by `step`. One step may carry it beyond
// the limit on either side; the next step outwards brings it back there.
float pannedTo(float place, float step, float limit);
// Its place at another scale, with the same point in the middle as far as the limit allows.
float zoomedTo(float place, float from, float to, float limit);

}  // namespace brimhold::conquest
