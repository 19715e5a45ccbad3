// Where the shadow of each figure lies in the turn-based engine.
#pragma once

#include <string_view>

namespace brimhold::legacy::battle {

struct Shadow {
    // From the middle of the figure.
    double x = 0;
    double y = 0;
    // The picture is scaled by x2 + 1 and y2.
    double x2 = 0;
    double y2 = 0;
};

// A figure without a row gets a shadow of no height.
Shadow shadowOf(std::string_view s_img);

}  // namespace brimhold::legacy::battle
