// Where the leading guilds and the player hold castles.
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

}  // namespace brimhold::conquest
