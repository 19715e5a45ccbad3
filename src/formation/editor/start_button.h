// The buttons in an editor's lower right corner that start a battle, with what it costs.
#pragma once

#include "data/player/price.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::formation {

inline constexpr Point kStartCorner{872, 572};

// The label stands above the price, or alone in the middle.
Handle<Node> addLargeStartButton(const Canvas& parent, const Words& label,
                                 std::optional<Price> cost, Action start, Point at = kStartCorner);

// For a battle that has been won before: the tickets, and a small button each to sweep and to
// fight.
struct SweepControls {
    Handle<Text> tickets;
    Handle<Node> start;
};
SweepControls addSweepControls(const Canvas& parent, const Price& cost, Action sweep, Action start);

}  // namespace brimhold::formation
