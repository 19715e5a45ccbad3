// The two units of time of a battle, and the speed that scales them. What is only shown runs on
// battle milliseconds; motion, gauges, effects and cooldowns run on frame units.
#pragma once

#include <algorithm>

namespace brimhold::proto {

inline constexpr double kFrameUnit = 16.5;  // Battle milliseconds.

// The time that one frame moves the battle on.
struct Step {
    constexpr explicit Step(double battleMs) : ms(battleMs), frames(battleMs / kFrameUnit) {}

    double ms;
    double frames;
};

struct Speed {
    static constexpr double kNormal = 1.4;
    static constexpr double kFast = 10;
    // A stall of the device counts for no more real milliseconds than this.
    static constexpr double kLongestFrame = 100;

    bool fast = false;
    bool paused = false;

    constexpr double unpaused() const { return fast ? kFast : kNormal; }
    constexpr double factor() const { return paused ? 0 : unpaused(); }
    constexpr Step stepAfter(double realMs) const {
        return Step(std::min(realMs, kLongestFrame) * factor());
    }
};

}  // namespace brimhold::proto
