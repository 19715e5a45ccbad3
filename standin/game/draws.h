// Draws of random gear, and the form in which their prizes are answered.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

inline constexpr int kDrawsInBundle = 10;

enum class GearSort { Any, Weapons, Armour, Charms };

// Rolls ordinary gear that suits the player's strongest hero and puts it into the bag, also a full
// one. `odds` is a column of ItemClass.tsv: "plain_draw", "fine_draw" or "hero_draw".
OwnedItem drawGear(Context& c, std::string_view odds, GearSort sort = GearSort::Any);

// An item of the bag as a prize: its record, its picture and its name.
Json prizeOf(const Context& c, const OwnedItem& item);

// Draws ten times: the prizes under the keys "0" to "9", and then `personal`.
Json drawBundle(Context& c, const std::function<Json()>& drawOne);

}  // namespace brimhold::standin
