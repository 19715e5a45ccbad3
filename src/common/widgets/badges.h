// Small signs on the corner of an icon or a tile: that something is new, or how many there are.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

// The "new" mark on the upper right corner of `icon`, which must be a child of `parent`.
Handle<Image> addNewMark(const Canvas& parent, const Node& icon);

struct CountBadgeOptions {
    std::string image = "images/icon/gift_count_box.png";
    bool mirrored = false;
    std::string name = "count_badge";
};

// A number on a small plate. For a count of 0 or less nothing is made, and the result is empty.
Canvas addCountBadge(const Canvas& parent, std::int64_t count, Point at,
                     const CountBadgeOptions& options = {});

// A text on a dark strip, as along the lower edge of a portrait.
Canvas addCaptionStrip(const Canvas& parent, const Words& caption, Point at, Size size = {86, 20});

}  // namespace brimhold
