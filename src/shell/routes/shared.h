// Values that the routes of several features carry.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "core/numbers.h"

namespace brimhold::route {

// The hero and the tip of a loading panel, as positions from 1. A loading page hands its pick on,
// so that the battle's own panel shows the same.
struct LoadingPick {
    int number = 1;
    int tip = 1;

    bool operator==(const LoadingPick&) const = default;
};

// The stage where a material drops.
struct MaterialSource {
    int idx = 0;
    int chapter = 1;
    int stage = 1;
};

// The page that a raid battle returns to.
enum class RaidOrigin { Home, Chapter };

// How a raid battle ended, on its way back to the raid list.
struct RaidResult {
    int dunNum = 0;  // The chapter that the battle was started from; 0 from the home page.
    bool defeated = false;
    Id r_uid = 0;
    std::string s_img;
};

// The nine slots of a world boss or ruins party: `unit_idx`, or 0 for an empty slot.
using NineSlots = std::array<std::int64_t, 9>;

}  // namespace brimhold::route
