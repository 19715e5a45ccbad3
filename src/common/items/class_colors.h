// What differs by an item's class, such as colours that keep its name readable.
#pragma once

#include <span>

#include "data/player/item.h"
#include "shell/toolkit/palette.h"

namespace brimhold {

// The entry for a class in a table that runs from brown to orange. An unknown class counts as
// brown.
template <class Entry>
constexpr const Entry& ofClass(const Entry (&table)[5], ItemClass itemClass) {
    const bool known = itemClass >= ItemClass::Brown && itemClass <= ItemClass::Orange;
    return table[known ? codeOf(itemClass) - 1 : 0];
}

// For the name of a prize on a dark ground. `item` is empty for one that is no item.
inline Color prizeColor(std::span<const Item> item) {
    constexpr Color kColors[] = {palette::kCream, palette::kGreen, palette::kBlue, palette::kViolet,
                                 palette::kOrange};
    return ofClass(kColors, item.empty() ? ItemClass::Brown : item.front().item_class);
}

// A light ground for dark letters, and a dark one for the rest.
inline Color groundFor(const Fill& letters) {
    // The eye takes most of a colour's brightness from its green.
    constexpr float kDarkestGreenOnInk = 0.5F;
    return letters.to.g < kDarkestGreenOnInk ? palette::kCream : palette::kInk;
}

}  // namespace brimhold
