/*
 * Does the arithmetic behind gradients and affine transforms that is too long for the header. Its
 * results are plain values, and no call leaves any state behind.
 */
#include "engine/geometry.h"

#include <cmath>

namespace brimhold {

float Point::length() const {
    return std::hypot(x, y);
}

Color Fill::at(Point point, const Box& box) const {
    // An empty box has to leave here, as the share below divides by its width or height.
    if (from == to || box.empty()) {
        return from;
    }
    const bool vertical = direction == Direction::Down || direction == Direction::Up;
    const bool backwards = direction == Direction::Up || direction == Direction::Left;
    const float share =
        vertical ? (point.y - box.top) / box.height() : (point.x - box.left) / box.width();
    // Points outside the box take the nearer end colour.
    return mix(from, to, std::clamp(backwards ? 1 - share : share, 0.0F, 1.0F));
}

Transform Transform::of(Point position, float rotationDegrees, float xScale, float yScale) {
    if (rotationDegrees == 0) {
        return {xScale, 0, 0, yScale, position.x, position.y};
    }
    const float cos = std::cos(radians(rotationDegrees));
    const float sin = std::sin(radians(rotationDegrees));
    return {cos * xScale, sin * xScale, -sin * yScale, cos * yScale, position.x, position.y};
}

// Absolute factors give the reach of the corners without transforming all four. A box of 4 by 2
// turned by 90 degrees has a and d near 0 and b and c near 1 in size, so it comes out 2 by 4.
Box Transform::operator()(const Box& box) const {
    const float halfWidth = std::abs(box.width()) / 2;
    const float halfHeight = std::abs(box.height()) / 2;
    return Box::around((*this)(box.center()),
                       {2 * (std::abs(a) * halfWidth + std::abs(c) * halfHeight),
                        2 * (std::abs(b) * halfWidth + std::abs(d) * halfHeight)});
}

std::optional<Transform> Transform::inverse() const {
    const float determinant = a * d - b * c;
    // Refuses infinite, NaN and subnormal determinants as well as zero, since dividing by those
    // gives useless factors.
    if (!std::isnormal(determinant)) {
        return std::nullopt;
    }
    return Transform{d / determinant,
                     -b / determinant,
                     -c / determinant,
                     a / determinant,
                     (c * ty - d * tx) / determinant,
                     (b * tx - a * ty) / determinant};
}

float Transform::magnification() const {
    return std::sqrt(std::max(a * a + b * b, c * c + d * d));
}

}  // namespace brimhold
