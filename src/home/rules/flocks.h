// The birds that cross the sky over the town.
#pragma once

#include <vector>

namespace brimhold {
class Random;
}

namespace brimhold::home {

// Both ends lie outside the screen.
struct Flight {
    int x = 0;
    int y = 0;
    int movex = 0;
    int movey = 0;
};

// A formation of nine or up to three strays, from the right or the left; six times in ten, none.
std::vector<Flight> rollFlock(Random& random, int screenWidth);

}  // namespace brimhold::home
