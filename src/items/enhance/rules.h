// What an enhancement promises, and the pace and colours of its show.
#pragma once

#include <string>
#include <string_view>

#include "data/player/item.h"

namespace brimhold::items {

inline constexpr int kTopGrade = 15;
inline constexpr int kGaugeSegments = 10;

// An item's main value at its grade and at the next.
struct StatPreview {
    enum class Stat { Attack, Defence, Hp };

    Stat stat = Stat::Attack;
    std::string now;
    std::string next;

    bool operator==(const StatPreview&) const = default;
};

// The increases are the `u_increase` of the two grades.
StatPreview previewStat(const Item& item, double increaseNow, double increaseNext);

// The milliseconds from showing a segment, counted from 1, to showing the next. The last ones drag.
int segmentDelay(int segment, int jitter);

// Every fifth grade has sparks of its own colour.
std::string_view sparkImage(int grade);

}  // namespace brimhold::items
