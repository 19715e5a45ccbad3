// Where a figure's shadow, status bar and effect icons lie, relative to its unit.
#pragma once

#include <span>
#include <string_view>

#include "combat/combat_art.h"
#include "combat/rules/codes.h"
#include "data/specs/unit_specs.h"

namespace brimhold::combat {

struct ShadowPlace {
    Point at;
    Scale scale;
};

// A few figures have placements of their own, which hold over the game data's `table`.
ShadowPlace shadowPlace(std::string_view s_img, Side side, std::span<const ShadowSpec> table);

// Where the game data gives a figure a `bar_lift`, its bars move by this: up to just above its
// head, and over its middle.
Point barFitting(std::string_view s_img, StatType statType, std::span<const ShadowSpec> table);

// Both are still to be moved by the figure's statbar_y.
Point statusBarPlace(std::string_view s_img, StatType statType);
Point effectIconsPlace(std::string_view s_img);

}  // namespace brimhold::combat
