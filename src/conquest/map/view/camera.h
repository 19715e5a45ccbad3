// Where the map is looked at. The cells lie in a plane that is turned by 45 degrees and squeezed to
// half its height, so that each is a diamond on the screen.
#pragma once

#include "conquest/map/world/grid.h"
#include "engine/geometry.h"

namespace brimhold::conquest {

// The map shows this many cells along each axis, around the middle one.
inline constexpr int kWindowSide = 17;
inline constexpr int kWindowReach = kWindowSide / 2;

inline constexpr Size kCellSize{190.07, 95.035};

// Points are in pixels from the middle of the screen.
class Camera {
public:
    // The cell under the middle of the screen.
    Cell middle() const { return middle_; }
    // The window's first column and row.
    Cell first() const { return middle_ - Cell{kWindowReach, kWindowReach}; }

    // The middle of a cell's diamond, and the reverse.
    Point placeOf(Cell cell) const;
    Cell cellAt(Point point) const;

    void jumpTo(Cell cell);
    // Moves the land by that much.
    void slide(Point by);

private:
    Cell middle_;
    Point middlePlace_;
};

}  // namespace brimhold::conquest
