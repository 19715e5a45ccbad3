// The sizes at which pictures cover the screen.
#pragma once

#include "engine/screen.h"

namespace brimhold {

// For a background of 960 by 640.
Size bgWH(const Screen& screen);
// For any picture, whose shape is kept.
Size fullFit(const Screen& screen, Size picture);

}  // namespace brimhold
