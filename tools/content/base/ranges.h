// Lets one row of a table stand for many: "{1..23}", "{01..12}" and "{red,green}".
#pragma once

#include <string_view>

#include "tools/content/base/table.h"

namespace brimhold::content {

// One row for each combination of the ranges in the cell of `column`. In the other cells $1, $2 ...
// become the values of those ranges, and a range steps along with the first one, starting over when
// it is shorter. $t runs from 0 to 1 along the last range.
Table expandRanges(const Row& row, std::string_view column);

}  // namespace brimhold::content
