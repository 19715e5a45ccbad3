// What a won or swept battle brings: heroes, items and the pet's progress.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/fields.h"
#include "data/player/heroes.h"
#include "data/player/item.h"
#include "data/player/personal.h"

namespace brimhold {

struct Game;

struct PetProgress {
    Id up_index = 0;
    int pet_lv = 0;
    std::optional<std::int64_t> pet_exp;
    std::optional<std::int64_t> max_exp;
    BRIMHOLD_FIELDS(up_index, pet_lv, pet_exp, max_exp)
};

struct BattleGains {
    std::vector<Hero> unit;
    std::vector<Item> item;
    std::optional<PetProgress> pet;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(unit, item, pet, personal)

    bool any() const { return !unit.empty() || !item.empty() || pet || !personal.empty(); }
};

// Stores all but `personal`. `place` names the kind of battle in the usage event of the items;
// without one there is no event.
void storeBattleGains(Game& game, const BattleGains& gains, std::string_view place = {});

}  // namespace brimhold
