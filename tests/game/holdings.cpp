/*
 * Turns the player's purse, heroes, items and pets into lines of text, so that tests can compare
 * two moments or look for one exact line.
 */
#include "tests/game/holdings.h"

#include <fmt/core.h>

namespace brimhold {

// The ids within the lines keep two alike things apart, and the set makes the order of the lists
// irrelevant.
Holdings holdingsOf(const PlayerData& data) {
    const Personal& money = data.player.getPersonal();
    std::set<std::string> lines{
        fmt::format("gold {}", money.p_gold), fmt::format("rubies {}", money.p_ruby),
        fmt::format("honor {}", money.p_f_point), fmt::format("friendship {}", money.p_s_point)};
    for (const Hero& hero : data.heroes.all()) {
        lines.insert(fmt::format("hero {}: kind {}, level {}, exp {}, step {}, skills {} {} {}",
                                 hero.unit_idx, hero.u_idx, hero.u_lev, hero.u_exp,
                                 hero.u_buildup_lv, hero.skills[0].lv, hero.skills[1].lv,
                                 hero.skills[2].lv));
    }
    for (const Item& item : data.items.all()) {
        lines.insert(fmt::format("item {}: {} of kind {}, grade {}, set in {}", item.idx,
                                 item.item_num, item.id, item.upgrade, item.j_item_index));
        // The wearer has a line of its own, so an item's line can be foretold without knowing who
        // wears it, and counting lines that begin with "item " counts each item once.
        lines.insert(fmt::format("wearer of {}: {}", item.idx, item.unit_index));
    }
    for (const Pet& pet : data.pets.all()) {
        lines.insert(fmt::format("pet {}: kind {}, level {}, grade {}", pet.up_index, pet.pet_index,
                                 pet.pet_lv, pet.upgrade));
    }
    return {money.p_idx, std::move(lines)};
}

}  // namespace brimhold
