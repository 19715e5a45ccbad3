// The differences between two items, for the preview of an equipment swap.
#pragma once

#include <string>
#include <vector>

namespace brimhold {

// One line of an item's options.
struct StatLine {
    std::string s_name;
    double stat = 0;

    bool operator==(const StatLine&) const = default;
};

// `a` minus `b`: first the lines that both have, then those only in `a`, then those only in `b`.
std::vector<StatLine> compare2(const std::vector<StatLine>& a, const std::vector<StatLine>& b);

}  // namespace brimhold
