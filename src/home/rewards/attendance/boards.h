// The two attendance boards, and what they have in common.
#pragma once

#include <string>
#include <string_view>

#include "home/rules/calendar.h"
#include "shell/popups/modal.h"

namespace brimhold::home {

// Of seven days in a row that scrolls.
void openWeekBoard(const Canvas& layer, const Calendar& calendar);
// Of a whole month, as a grid.
void openMonthBoard(const Canvas& layer, const Calendar& calendar);

Handle<Modal> openBoard(const Canvas& layer, std::string frame);
void addBoardTitle(const Canvas& window, const Words& title, Point at);

// The empty cell of a day.
Canvas addDay(const Canvas& parent, int day, Point at);

// The pictures that lie over a day to tell its state.
struct DayCover {
    std::string_view shade;
    float shadeAlpha;
    bool shadesFuture;
    std::string_view focus;
};

void coverDay(const Canvas& cell, DayState state, const DayCover& cover);

}  // namespace brimhold::home
