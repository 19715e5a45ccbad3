// An attendance calendar, and where its days stand.
#pragma once

#include <algorithm>
#include <vector>

#include "data/player/price.h"

namespace brimhold::home {

enum class DayState { Past, Current, Future };

// Days count from 1.
struct Calendar {
    std::vector<Reward> days;
    int today = 0;  // The day just claimed.
    int month = 0;  // Of a thirty-day calendar.

    int length() const { return static_cast<int>(days.size()); }
    bool has(int day) const { return day >= 1 && day <= length(); }
    const Reward& gift(int day) const { return days.at(day - 1); }

    DayState stateOf(int day) const {
        return day < today ? DayState::Past : day == today ? DayState::Current : DayState::Future;
    }

    bool paysOn(int day) const {
        return gift(day).type >= RewardType::Gold && gift(day).type <= RewardType::Spirit;
    }
};

inline constexpr int kWeekCellPitch = 130;
inline constexpr int kWeekViewWidth = 884;

// Brings today to the left edge of the seven-day row, as far as the row reaches.
inline int weekScrollOffset(const Calendar& calendar) {
    const int toToday =
        -kWeekCellPitch * (std::clamp(calendar.today, 1, calendar.length() + 1) - 1);
    return std::min(0, std::max(toToday, kWeekViewWidth - kWeekCellPitch * calendar.length()));
}

}  // namespace brimhold::home
