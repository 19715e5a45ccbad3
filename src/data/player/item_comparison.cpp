/*
 * Matches the option lines of two items by name and subtracts them, then appends the lines that
 * only one side has.
 */
#include "data/player/item_comparison.h"

#include <algorithm>

namespace brimhold {
namespace {

bool hasLine(const std::vector<StatLine>& lines, const std::string& name) {
    return std::ranges::find(lines, name, &StatLine::s_name) != lines.end();
}

}  // namespace

std::vector<StatLine> compare2(const std::vector<StatLine>& a, const std::vector<StatLine>& b) {
    std::vector<StatLine> differences;
    for (const StatLine& x : a) {
        for (const StatLine& y : b) {
            // Lines that are equal on both sides stay in the result with a difference of 0.
            if (x.s_name == y.s_name) {
                differences.push_back({x.s_name, x.stat - y.stat});
            }
        }
    }
    for (const StatLine& x : a) {
        if (!hasLine(b, x.s_name)) {
            differences.push_back(x);
        }
    }
    // A stat missing from `a` counts as 0 there, so a 5 in `b` becomes -5.
    for (const StatLine& y : b) {
        if (!hasLine(a, y.s_name)) {
            differences.push_back({y.s_name, -y.stat});
        }
    }
    return differences;
}

}  // namespace brimhold
