/*
 * Turns the siege's record into enemies ready for the battle. garrisonOf asks the record whether
 * monsters or heroes hold the castle and builds the defenders by the matching route; the pet is
 * worked out the same way for both.
 */
#include "conquest/siege/garrison.h"

#include <algorithm>

#include "battle/arena/arena_record.h"
#include "data/specs/specs.h"
#include "data/stats/lineups.h"

namespace brimhold::conquest {
namespace {

// Of a garrison that comes without its formation.
constexpr SlotBuff kPlainBuff{.position_stat = SlotStat::Attack, .position_grade = 1, .p_level = 1};

// A hero without an entry gets a default Value, so a hero may be missing from the map of items or
// of jewels.
template <class Value>
Value entryOf(const std::map<Id, Value>& byHero, Id unit_idx) {
    const auto found = byHero.find(unit_idx);
    return found == byHero.end() ? Value{} : found->second;
}

std::vector<battle::Enemy> heroesOf(const Specs& specs, const GarrisonRecord& record) {
    std::vector<battle::Enemy> heroes;
    for (int slot = 0; slot < kPartySize; ++slot) {
        const std::optional<Hero>& hero = record.heroes[slot];
        // An empty slot is skipped but still counted: heroes in slots 0 and 2 get the spots 1 and
        // 3.
        if (!hero || hero->unit_idx == 0) {
            continue;
        }
        const CastleDefender defender{.unit = *hero,
                                      .position = record.position[slot].value_or(kPlainBuff),
                                      .item = entryOf(*record.item, hero->unit_idx),
                                      .jewel = entryOf(record.jewel, hero->unit_idx)};
        if (std::optional<CombatStats> stats = conquerCharacterSet(specs, defender)) {
            stats->s_num = slot + 1;
            // A defender is made with five poses, but moves as its kind does. It would vanish in
            // every pose that it lacks.
            if (const UnitSpec* kind = specs.getSpecUnit(stats->u_idx)) {
                stats->s_image_num = std::max(stats->s_image_num, kind->s_image_num);
            }
            heroes.push_back({.stats = std::move(*stats)});
        }
    }
    return heroes;
}

std::vector<battle::Enemy> monstersOf(const Specs& specs, const GarrisonRecord& record) {
    MonsterSkills skills(specs);
    std::vector<battle::Enemy> monsters;
    for (const Monster& monster : record.monsters) {
        // Monsters close up instead: the spot is the count after the insertion, so they stand on
        // 1, 2, 3 and so on, and those beyond kPartySize are dropped.
        if (monsters.size() < kPartySize) {
            monsters.push_back(battle::enemyOf(monster, skills));
            monsters.back().stats.s_num = static_cast<int>(monsters.size());
        }
    }
    return monsters;
}

}  // namespace

Garrison garrisonOf(const Specs& specs, const GarrisonRecord& record) {
    return {.defenders = record.ofMonsters() ? monstersOf(specs, record) : heroesOf(specs, record),
            .ofMonsters = record.ofMonsters(),
            .pet = battle::fightingPet(specs, record.pet)};
}

}  // namespace brimhold::conquest
