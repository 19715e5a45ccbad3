/*
 * Converts between cells and screen points, counting from one known pair: the middle cell and the
 * place of its centre.
 */
#include "conquest/map/view/camera.h"

namespace brimhold::conquest {

Point Camera::placeOf(Cell cell) const {
    const Cell steps = cell - middle_;
    return middlePlace_ + Point{static_cast<float>(steps.x - steps.y) * kCellSize.width / 2,
                                static_cast<float>(steps.x + steps.y) * kCellSize.height / 2};
}

// Undoes placeOf: one step along x lies at (95.035, 47.5175), so across and down are both 0.5 and
// their sum is 1, their difference 0.
Cell Camera::cellAt(Point point) const {
    const float across = (point.x - middlePlace_.x) / kCellSize.width;
    const float down = (point.y - middlePlace_.y) / kCellSize.height;
    return middle_ + Cell{roundToInt(down + across), roundToInt(down - across)};
}

void Camera::jumpTo(Cell cell) {
    middle_ = cell;
    middlePlace_ = {};
}

void Camera::slide(Point by) {
    middlePlace_ = middlePlace_ + by;
    // Counting from the nearest cell keeps the numbers small however far the player travels.
    const Cell nearest = cellAt({});
    // Needs the old middle cell, so it comes before the next line.
    middlePlace_ = placeOf(nearest);
    middle_ = nearest;
}

}  // namespace brimhold::conquest
