/*
 * Builds fighters from three sources: the player's own heroes, the record of a castle defender and
 * an arena opponent's reply. Each path gathers a StatBonuses, passes it to buildCombatStats and
 * adds the slot or skills afterwards. The player's battles and sieges share ownLineup and differ
 * only in their LineupRules. An arena opponent has to go through setArena before battleArenaSet,
 * which uses the heroes, items and buffs as it finds them.
 */
#include "data/stats/lineups.h"

#include "core/log.h"
#include "data/player_data.h"
#include "data/wire.h"

namespace brimhold {
namespace {

// What every castle defender has, whatever its kind.
constexpr double kDefenderCounter = 5;
constexpr double kDefenderCritical = 0;
constexpr double kDefenderAccuracy = 1;
constexpr int kDefenderFrames = 5;
// A lower limit on the finished value, bonuses included: 1500 becomes 2000, while 2600 stays.
constexpr double kDefenderLeastDefence = 2000;

// How a lineup of owned heroes is strengthened beyond its equipment.
struct LineupRules {
    SlotBuffs slots{};
    bool withEvolution = false;
    EvolvePositionSpec partyEvolution;
};

// Turns a missing row into one with default values, so that a failed lookup means no bonus instead
// of a null pointer.
template <typename Row>
Row rowOrZeros(const Row* row) {
    return row ? *row : Row{};
}

// Slot 3 reads buffs[2]. Slot 0, or a slot beyond the list, gets a default buff instead of reading
// outside it.
SlotBuff buffOfSlot(std::span<const SlotBuff> buffs, int slot) {
    return slot >= 1 && slot <= std::ssize(buffs) ? buffs[slot - 1] : SlotBuff{};
}

CombatStats fighter(const Specs& specs, const Hero& hero, int slot, const StatBonuses& bonuses) {
    CombatStats stats = buildCombatStats(hero, bonuses);
    stats.s_num = slot;
    for (const SkillLevel skill : hero.skills) {
        // A null is pushed too, so that each skill keeps its place among the hero's slots.
        stats.skillU.push_back(getSkillSpec(specs, skill));
    }
    return stats;
}

// The result is as long as `heroes`. An id that the player does not own leaves its slot empty, and
// the heroes after it keep their slot numbers.
Lineup ownLineup(const PlayerData& data, std::span<const Id> heroes, const LineupRules& rules) {
    Lineup lineup(heroes.size());
    for (int slot = 1; slot <= std::ssize(heroes); ++slot) {
        const std::optional<Hero> hero = data.heroes.find(heroes[slot - 1]);
        if (!hero) {
            continue;
        }
        StatBonuses bonuses{.equipment = equipmentOf(data, hero->unit_idx),
                            .slot = buffOfSlot(rules.slots, slot),
                            .partyEvolution = rules.partyEvolution};
        // The bonus depends on the hero's job as well as its step, and step 0 is not looked up.
        if (rules.withEvolution && hero->u_buildup_lv != 0) {
            bonuses.evolution =
                rowOrZeros(data.specs.getEvolveStat(hero->s_job, hero->u_buildup_lv));
        }
        lineup[slot - 1] = fighter(data.specs, *hero, slot, bonuses);
    }
    return lineup;
}

// Does for a plain list what equipmentOf does for the player's own items. The list mixes the gear
// of all heroes with the jewels, hence the check of wearer and type.
EquipmentTotals equipmentAmong(const std::vector<Item>& items, Id unit_idx, const Specs& specs) {
    EquipmentTotals totals;
    for (const Item& worn : items) {
        if (worn.unit_index != unit_idx || worn.item_type != ItemType::Equipment) {
            continue;
        }
        totals.addItem(worn, specs);
        for (const Item& jewel : items) {
            // A jewel points at the item that holds it: one with j_item_index 70 belongs to the
            // worn item with idx 70.
            if (jewel.j_item_index == worn.idx) {
                totals.addJewel(jewel.item_jc, specs);
            }
        }
    }
    return totals;
}

// A defender's buff counts only when the game data knows it, and then by its first row.
SlotBuff defenderBuff(const Specs& specs, SlotBuff buff) {
    for (const PositionSpec& row : specs.getPosition_info()) {
        if (row.position_stat == buff.position_stat && row.position_grade == buff.position_grade) {
            // Only the two rates come from the table; the level stays the defender's own.
            buff.default_per = row.default_per;
            buff.level_per = row.level_per;
            return buff;
        }
    }
    return {};
}

// A siege names its defenders' kinds by their place in the table, not by s_idx.
const UnitSpec* defenderKind(const Specs& specs, int place) {
    const std::vector<UnitSpec>& kinds = specs.specUnitInfo();
    // Place 1 is the first row. Other places outside the table give null, and the castle then has
    // no such defender.
    return place >= 1 && place <= std::ssize(kinds) ? &kinds[place - 1] : nullptr;
}

void logUnknownKind(const Hero& hero) {
    log::warn("the game data has no hero kind {}", hero.u_idx);
}

}  // namespace

EquipmentTotals equipmentOf(const PlayerData& data, Id unit_idx) {
    EquipmentTotals totals;
    for (const Item& worn : data.items.wornBy(unit_idx)) {
        totals.addItem(worn, data.specs);
        for (const Item& jewel : data.items.jewelsIn(worn.idx)) {
            totals.addJewel(jewel.item_jc, data.specs);
        }
    }
    return totals;
}

int evolutionSteps(const Heroes& owned, std::span<const Id> party) {
    // Summed as a double, which cannot overflow as an int could. Ids that are not owned add
    // nothing.
    double steps = 0;
    for (const Id unit_idx : party) {
        if (const auto hero = owned.find(unit_idx)) {
            steps += hero->u_buildup_lv;
        }
    }
    return toInt(steps);
}

// A party larger than kPartySize loses the formation buffs and the party's evolution bonus, but
// each hero keeps its own evolution.
Lineup battleUnitSet(const PlayerData& data, std::span<const Id> heroes, FormationUse use) {
    LineupRules rules{.withEvolution = true};
    if (heroes.size() <= kPartySize) {
        const Party party = data.formations.party();
        // is_battle counts from 0 and is_arena from 1, so is_battle 2 and is_arena 3 mean the same
        // formation.
        const int formation = use == FormationUse::Arena ? party.is_arena : party.is_battle + 1;
        rules.slots = data.formations.formationOrFirst(formation).position;
        rules.partyEvolution =
            rowOrZeros(data.specs.getEvolvePosition(evolutionSteps(data.heroes, heroes)));
    }
    return ownLineup(data, heroes, rules);
}

Lineup conquerUnitSet(const PlayerData& data, const PartySlots& heroes, int formation) {
    // Only the slots are set; the defaults of LineupRules keep evolution out.
    return ownLineup(data, heroes, {.slots = data.formations.formationOrFirst(formation).position});
}

std::optional<CombatStats> conquerCharacterSet(const Specs& specs, const CastleDefender& defender) {
    const UnitSpec* kind = defenderKind(specs, defender.unit.u_idx);
    if (!kind) {
        logUnknownKind(defender.unit);
        return std::nullopt;
    }
    // From here on u_idx is the kind's s_idx, no longer its place in the table.
    Hero hero{.u_idx = kind->s_idx, .u_lev = defender.unit.u_lev};
    growFromSpec(hero, *kind);
    // These have to follow growFromSpec, which would overwrite them with the kind's values.
    hero.s_counter = kDefenderCounter;
    hero.s_cri = kDefenderCritical;
    hero.s_hit = kDefenderAccuracy;
    hero.s_image_num = kDefenderFrames;
    for (std::size_t i = 0; i < hero.skills.size(); ++i) {
        // The kind decides which skills there are, the siege's record only how high their levels
        // are.
        hero.skills[i] = {.skill = kind->skills[i], .lv = defender.unit.skills[i].lv};
    }

    StatBonuses bonuses{.slot = defenderBuff(specs, defender.position)};
    for (const Item& item : defender.item) {
        bonuses.equipment.addItem(item, specs);
    }
    for (const int j_idx : defender.jewel) {
        bonuses.equipment.addJewel(j_idx, specs);
    }

    CombatStats stats = buildCombatStats(hero, bonuses);
    stats.s_def = std::max(stats.s_def, kDefenderLeastDefence);
    stats.skillU = getSkillConquerSpec(specs, hero.skills);
    return stats;
}

void ArenaOpponent::fields(Fields& f) {
    f.lenient("unit", unit);
    f.lenient("item", item);
    // A slot without a buff keeps its place.
    std::vector<std::optional<SlotBuff>> slots;
    f("position", slots);
    for (const std::optional<SlotBuff>& slot : slots) {
        position.push_back(slot.value_or(SlotBuff{}));
    }
}

void setArena(const Specs& specs, ArenaOpponent& opponent) {
    std::erase_if(opponent.unit, [&specs](Hero& hero) {
        const UnitSpec* kind = specs.getSpecUnit(hero.u_idx);
        if (!kind) {
            logUnknownKind(hero);
            return true;
        }
        growFromSpec(hero, *kind);
        return false;
    });
    // Items of a hero that was just removed stay in the list. They do no harm, as equipmentAmong
    // goes by the wearer's id.
    for (Item& item : opponent.item) {
        completeItem(item, specs);
    }
    for (SlotBuff& buff : opponent.position) {
        completeSlotBuff(buff, specs);
    }
}

// The slot comes from s_num, not from the place in `unit`, so removed heroes do not shift the
// buffs of the others. Evolution is not passed on and adds nothing.
std::vector<CombatStats> battleArenaSet(const Specs& specs, const ArenaOpponent& opponent) {
    std::vector<CombatStats> fighters;
    for (const Hero& hero : opponent.unit) {
        fighters.push_back(
            fighter(specs, hero, hero.s_num,
                    {.equipment = equipmentAmong(opponent.item, hero.unit_idx, specs),
                     .slot = buffOfSlot(opponent.position, hero.s_num)}));
    }
    return fighters;
}

}  // namespace brimhold
