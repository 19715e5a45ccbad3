// A few frames of a large sheet as a small sheet of their own, so that a filter need not work
// through, and keep, all the others.
#pragma once

#include "engine/display/sheet.h"

namespace brimhold {

// Frame `first` becomes frame 1. The pixels are cut out when they are first drawn.
SheetRef excerptOf(const Sheet& sheet, int first, int count);

}  // namespace brimhold
