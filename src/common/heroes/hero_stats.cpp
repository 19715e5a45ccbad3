/*
 * Adds up the figures shown for a hero from three sources: its own values, the sums of its
 * equipment and its evolution bonus. itemStatSetting() gathers the equipment, evolutionBonus()
 * looks up the step's row, and heroStats() joins them and leaves the damage range to setDamage().
 * `StatRule` changes only the unarmed damage and whether the main value of HP accessories counts.
 */
#include "common/heroes/hero_stats.h"

#include <cmath>

#include "core/numbers.h"
#include "data/player_data.h"
#include "data/stats/combat_stats.h"

namespace brimhold {
namespace {

// The lowest damage of a hero without a weapon, as a share of its attack.
constexpr double kUnarmedMinimum = 0.8;

// With a weapon the rule makes no difference. Without one, take attack 100, mindmg 10, maxdmg 20,
// att 5 and no evolution: Detail gives 95 to 115, Hall 95 to 125 and Foreign 90 to 110. Hall
// rounds down the whole lower sum, while the other two round down only the 80 percent of the
// attack, so fractions in the items can make them differ.
void setDamage(HeroStats& stats, double attack, const ItemStatSums& items, double evolution,
               StatRule rule) {
    if (items.weapon) {
        stats.minDamage = attack + items.mindmg + items.att + evolution;
        stats.maxDamage = attack + items.maxdmg + items.att + evolution;
    } else if (rule == StatRule::Hall) {
        stats.minDamage =
            std::floor(attack * kUnarmedMinimum + items.att + items.mindmg + evolution);
        stats.maxDamage = attack + items.maxdmg + items.att + evolution;
    } else {
        const double options = rule == StatRule::Foreign ? 0 : items.att;
        stats.minDamage = std::floor(attack * kUnarmedMinimum) + items.mindmg + options + evolution;
        // The upper end adds `mindmg` here, not `maxdmg`; that is what sets Detail and Foreign
        // apart from Hall.
        stats.maxDamage = attack + items.mindmg + options + evolution;
    }
}

}  // namespace

// Lists each worn item followed by the jewels in it. The order doesn't matter to the overload
// below, which matches jewels to their items by itself.
ItemStatSums itemStatSetting(const PlayerData& data, Id unit_idx) {
    std::vector<Item> items;
    for (const Item& worn : data.items.wornBy(unit_idx)) {
        items.push_back(worn);
        std::ranges::move(data.items.jewelsIn(worn.idx), std::back_inserter(items));
    }
    return itemStatSetting(data.specs, items, unit_idx);
}

// `items` may hold equipment of several heroes: rows whose `unit_index` differs are skipped.
// Jewels are found through the item that holds them, so their own `unit_index` isn't asked for.
ItemStatSums itemStatSetting(const Specs& specs, std::span<const Item> items, Id unit_idx) {
    EquipmentTotals all;
    double attackOptions = 0;
    double accessoryHp = 0;
    bool weapon = false;
    for (const Item& worn : items) {
        if (worn.unit_index != unit_idx) {
            continue;
        }
        all.addItem(worn, specs);
        attackOptions += worn.att;
        accessoryHp += gradeHp(worn, specs);
        weapon = weapon || worn.item_put_type == EquipSlot::Weapon;
        for (const Item& jewel : items) {
            // The screens find a jewel's row by its place in the table.
            const JewelSpec* row = specs.jewelInfo(jewel.item_jc);
            // An index of 0 never matches, so a jewel that sits in no item can't be counted. A
            // jewel without a row in the specs is left out too.
            if (row != nullptr && jewel.j_item_index != 0 && jewel.j_item_index == worn.idx) {
                all.addJewel(row->j_idx, specs);
            }
        }
    }
    // A battle counts attack jewels among the options; the screens add them to both bounds.
    const double attackJewels = all.att - attackOptions;
    return {.mindmg = all.mindmg + attackJewels,
            .maxdmg = all.maxdmg + attackJewels,
            .att = attackOptions,
            .def = all.odef,
            .hp = all.hp - accessoryHp,
            .gradeHp = accessoryHp,
            .mp = all.mp,
            .cri = all.cri,
            .fatal = all.fatal,
            .dodge = all.dodge,
            .acp = all.acp,
            .hit = all.hit,
            .weapon = weapon};
}

// A missing row counts as no bonus, so callers needn't test for it.
EvolveStatSpec evolutionBonus(const Specs& specs, Job job, int step) {
    const EvolveStatSpec* row = specs.getEvolveStat(job, step);
    return row != nullptr ? *row : EvolveStatSpec{};
}

HeroStats heroStats(const Hero& hero, const ItemStatSums& items, const EvolveStatSpec& evolution,
                    StatRule rule) {
    // `items.hp` comes without the accessories' main value, which is added back here except for
    // Hall. If all items give 500 HP, 200 of it from accessories, Detail and Foreign add 500 and
    // Hall 300.
    const double accessoryHp = rule == StatRule::Hall ? 0 : items.gradeHp;
    HeroStats stats{.def = hero.s_def + items.def + evolution.up_s_def,
                    .hp = hero.s_hp + items.hp + accessoryHp + evolution.up_s_hp,
                    .mp = hero.s_mp + items.mp + evolution.up_s_mp,
                    .cri = hero.s_cri + items.cri + evolution.up_s_cri,
                    .fatal = hero.s_fatal + items.fatal + evolution.up_s_fatal,
                    .acp = hero.s_acp + items.acp + evolution.up_s_acp,
                    .hit = hero.s_hit + items.hit + evolution.up_s_hit,
                    .dodge = hero.s_dodge + items.dodge + evolution.up_s_dodge};
    setDamage(stats, hero.s_att, items, evolution.up_s_att, rule);
    return stats;
}

HeroStats heroStats(const PlayerData& data, const Hero& hero, StatRule rule) {
    return heroStats(hero, itemStatSetting(data, hero.unit_idx),
                     evolutionBonus(data.specs, hero.s_job, hero.u_buildup_lv), rule);
}

std::string damageRangeText(const HeroStats& stats) {
    return numberText(stats.minDamage) + " ~ " + numberText(stats.maxDamage);
}

}  // namespace brimhold
