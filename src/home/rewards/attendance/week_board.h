// The attendance board of seven days, in a row that scrolls.
#pragma once

#include "home/rules/calendar.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::home {

void openWeekBoard(const Canvas& layer, const Calendar& calendar);

}  // namespace brimhold::home
