// The words of the small popups on one item: its name, price and description around its picture.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

// Where the caller draws the picture, from the middle of the window.
inline constexpr Point kSummaryPicture{-180, -52};

struct ItemSummary {
    std::string name;
    std::optional<int> price{};
    std::string description;
    float descriptionDrop = 0;
};

// `window` has its origin in the middle of a window of 572 by 295.
void addItemSummary(const Canvas& window, const ItemSummary& summary);

}  // namespace brimhold
