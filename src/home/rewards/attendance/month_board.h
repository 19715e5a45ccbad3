// The attendance board of a whole month, as a grid.
#pragma once

#include "home/rules/calendar.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::home {

void openMonthBoard(const Canvas& layer, const Calendar& calendar);

}  // namespace brimhold::home
