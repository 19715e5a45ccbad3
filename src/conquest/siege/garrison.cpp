#include "conquest/siege/garrison.h"

#include <algorithm>

#include "battle/arena/arena_record.h"
#include "data/specs/specs.h"
#include "data/stats/lineups.h"
#include "data/wire.h"

namespace brimhold::conquest {
namespace {

// Of a garrison that comes without its formation.
constexpr SlotBuff kPlainBuff{.position_stat = SlotStat::Attack, .position_grade = 1, .p_level = 1};
constexpr int kSkillSlots = 3;

// A collection arrives as a list or as a record, whose keys then mean nothing.
std::vector<Json> valuesOf(const Json& collection) {
    std::vector<Json> values = collection.items();
    for (const auto& [key, value] : collection.members()) {
        values.push_back(value);
    }
    return values;
}

// What is kept by slot arrives under "1" to "4", or as a list.
const Json& inSlot(const Json& bySlot, int slot) {
    return bySlot.isList() ? bySlot[slot - 1] : bySlot[std::to_string(slot)];
}

CastleDefender readDefender(const Json& monster, int slot) {
    CastleDefender defender{.unit = readHero(inSlot(monster["unit"], slot)),
                            .position = kPlainBuff};
    if (const Json& buff = inSlot(monster["position"], slot); buff.isObject()) {
        defender.position = wire::readLeniently<SlotBuff>(buff, "a defender's buff");
    }
    const std::string owner = std::to_string(defender.unit.unit_idx);
    for (const Json& item : valuesOf(monster["item"][owner])) {
        defender.item.push_back(readBareItem(item));
    }
    for (const Json& j_idx : valuesOf(monster["jewel"][owner])) {
        defender.jewel.push_back(j_idx.asInt());
    }
    return defender;
}

std::vector<battle::Enemy> readHeroes(const Specs& specs, const Json& monster) {
    std::vector<battle::Enemy> heroes;
    for (int slot = 1; slot <= kPartySize; ++slot) {
        const CastleDefender defender = readDefender(monster, slot);
        if (defender.unit.unit_idx == 0) {
            continue;
        }
        if (std::optional<CombatStats> stats = conquerCharacterSet(specs, defender)) {
            stats->s_num = slot;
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

// A garrison's monster names its skills one by one, and has none of the rare powers.
void completeMonster(CombatStats& stats, const Json& record, MonsterSkills& skills) {
    std::array<SkillLevel, kSkillSlots> levels;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        levels[i] = {.skill = record[wire::numbered("s_skill", i)].asInt(),
                     .lv = record[wire::numbered("s_skill", i, "_lv")].asInt()};
    }
    stats.skillU = skills.getSkillMonsterSpec(levels);
    stats.special.clear();
    stats.dis_dmg = stats.r_acp = stats.s_faint = stats.hp_suction = stats.t_hp = stats.t_mp = 0;
}

std::vector<battle::Enemy> readMonsters(const Specs& specs, const Json& unit) {
    MonsterSkills skills(specs);
    std::vector<battle::Enemy> monsters;
    for (const Json& record : valuesOf(unit)) {
        std::optional<battle::Enemy> monster = battle::readEnemy(record, skills);
        if (monster && monsters.size() < kPartySize) {
            completeMonster(monster->stats, record, skills);
            monster->stats.s_num = static_cast<int>(monsters.size()) + 1;
            monsters.push_back(std::move(*monster));
        }
    }
    return monsters;
}

}  // namespace

Garrison readGarrison(const Specs& specs, const Json& reply) {
    const Json& monster = reply["monster"];
    // Heroes come with their items, even when they wear none.
    const bool ofHeroes = monster["item"].isObject() || monster["item"].isList();
    return {
        .defenders = ofHeroes ? readHeroes(specs, monster) : readMonsters(specs, monster["unit"]),
        .ofMonsters = !ofHeroes,
        .pet = battle::readFightingPet(specs, monster["pet"]),
        .images = battle::readUnitImages(reply["images"])};
}

}  // namespace brimhold::conquest
