// The land of a world map: rounds that melt into one another, inside one smooth coast.
#pragma once

#include <string>
#include <vector>

#include "tools/content/art/look.h"

namespace brimhold::content::scenery {

struct MapSpot {
    double x = 0;
    double y = 0;
};

double distance(MapSpot a, MapSpot b);

class Land {
public:
    void add(MapSpot centre, double radius) { rounds_.push_back({centre, radius}); }

    // About how far inland the spot lies; below 0 it is at sea.
    double depthAt(MapSpot spot) const;
    // The coast within `area`, as SVG path data. Lakes are filled in.
    std::string coast(Box area) const;

private:
    struct Round {
        MapSpot centre;
        double radius = 0;
    };

    std::vector<Round> rounds_;
};

}  // namespace brimhold::content::scenery
