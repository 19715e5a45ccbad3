// Angles, distances and directions on the field.
#pragma once

#include <cmath>

#include "engine/geometry.h"

namespace brimhold::proto {

inline float DEGSIN(double degrees) {
    return std::sin(radians(static_cast<float>(degrees)));
}

inline float DEGCOS(double degrees) {
    return std::cos(radians(static_cast<float>(degrees)));
}

inline float getLength(Point from, Point to) {
    return (to - from).length();
}

// Of length 1. A distance below 1 counts as 1, so that two equal points give no direction instead
// of a fault.
inline Point getNormal(Point from, Point to) {
    return (to - from) * (1 / std::max(1.0F, getLength(from, to)));
}

constexpr Size scaled(Size size, double factor) {
    return {size.width * factor, size.height * factor};
}

}  // namespace brimhold::proto
