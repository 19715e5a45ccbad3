// Colours that keep the names of items readable, whatever their class.
#pragma once

#include "common/items/item_tile.h"
#include "shell/toolkit/palette.h"

namespace brimhold {

// For the name of a prize on a dark ground. `item` is empty for one that is no item.
inline Color prizeColor(std::span<const Item> item) {
    switch (item.empty() ? ItemClass::Brown : item.front().item_class) {
        case ItemClass::Green:
            return palette::kGreen;
        case ItemClass::Blue:
            return palette::kBlue;
        case ItemClass::Violet:
            return palette::kViolet;
        case ItemClass::Orange:
            return palette::kOrange;
        default:
            return palette::kCream;
    }
}

// A light ground for dark letters, and a dark one for the rest.
inline Color groundFor(const Fill& letters) {
    // The eye takes most of a colour's brightness from its green.
    constexpr float kDarkestGreenOnInk = 0.5F;
    return letters.to.g < kDarkestGreenOnInk ? palette::kCream : palette::kInk;
}

}  // namespace brimhold
