// Colours that keep the names of items readable, whatever their class.
#pragma once

#include "common/items/item_tile.h"
#include "core/json.h"
#include "shell/toolkit/palette.h"

namespace brimhold {

// For the name of a prize on a dark ground. One that is no item has no record.
inline Color prizeColor(const Json& record) {
    switch (record.isObject() ? readBareItem(record).item_class : ItemClass::Brown) {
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
