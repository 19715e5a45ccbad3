/*
 * Reads the stored start record of a battle into the shape that each mode needs. All readers but
 * the one for images parse the same StartRecord, whose defaults stand in for absent fields, and
 * then judge by its monsters whether the record is usable. enemyOf() turns each monster into a
 * fighter's stats with its skills resolved.
 */
#include "battle/rules/start_record.h"

#include <algorithm>

#include "data/player_data.h"

namespace brimhold::battle {
namespace {

// What the start records of all modes hold between them.
struct StartRecord {
    std::vector<EnemyRecord> monster;
    std::optional<int> chapter;
    double exp1 = 0;
    double exp2 = 0;
    double gold1 = 0;
    double gold2 = 0;
    Id idx = 0;
    int bomb = 0;
    std::int64_t bomb_gold = 0;
    BRIMHOLD_FIELDS(monster, chapter, exp1, exp2, gold1, gold2, idx, bomb, bomb_gold)
};

StartRecord storedRecord(const PlayerData& data) {
    // With no stored record this yields an empty one, so the readers need to test only for a lack
    // of monsters.
    return data.battle.startRecord<StartRecord>().value_or(StartRecord{});
}

std::vector<Enemy> enemiesOf(const StartRecord& record, const Specs& specs) {
    MonsterSkills skills(specs);
    std::vector<Enemy> enemies;
    for (const EnemyRecord& monster : record.monster) {
        enemies.push_back(enemyOf(monster, skills));
    }
    return enemies;
}

}  // namespace

void EnemyRecord::fields(Fields& f) {
    // The fields of the base come first, then the two that only a raid boss has; a record without
    // them keeps `r_uid` at 0.
    Monster::fields(f);
    BRIMHOLD_EACH_FIELD(f, r_uid, b_chapter)
}

std::optional<RoundsRecord> readRoundsRecord(const PlayerData& data) {
    const StartRecord record = storedRecord(data);
    if (record.monster.empty()) {
        return std::nullopt;
    }
    return RoundsRecord{.enemies = enemiesOf(record, data.specs),
                        .gold = earningOf(record.gold1, record.gold2),
                        .experience = earningOf(record.exp1, record.exp2),
                        .chapter = record.chapter};
}

std::optional<RaidRecord> readRaidRecord(const PlayerData& data) {
    const StartRecord record = storedRecord(data);
    // A zero `r_uid` marks a record that is not of a raid. Only the first monster is asked, and it
    // also supplies the raid's `r_uid` and chapter below.
    if (record.monster.empty() || record.monster.front().r_uid == 0) {
        return std::nullopt;
    }
    return RaidRecord{.bosses = enemiesOf(record, data.specs),
                      .idx = record.idx,
                      .r_uid = record.monster.front().r_uid,
                      .b_chapter = record.monster.front().b_chapter,
                      .bomb = record.bomb == 1,
                      .bomb_gold = record.bomb_gold};
}

std::optional<Enemy> readFoe(const PlayerData& data) {
    const std::vector<Enemy> enemies = enemiesOf(storedRecord(data), data.specs);
    return enemies.empty() ? std::nullopt : std::optional(enemies.front());
}

std::vector<UnitImage> storedUnitImages(const PlayerData& data) {
    // The other modes have other monsters.
    struct Images {
        std::vector<UnitImage> images;
        BRIMHOLD_FIELDS(images)
    };
    return data.battle.startRecord<Images>().value_or(Images{}).images;
}

Enemy enemyOf(const Monster& record, MonsterSkills& skills) {
    Enemy enemy{.stats = record,
                .c_round = record.c_round,
                .drop_gold = record.drop_gold,
                .drops = record.drops};
    // The record lists skills in `skillArr`, while combat reads `skillU`, so they are resolved
    // here against the specs.
    enemy.stats.skillU = skills.getSkillMonsterSpec(record.skillArr);
    return enemy;
}

// Two passes, so that an opponent without a valid `s_num` cannot take a slot that a later one
// names. Out of range and repeated numbers wait for the second pass.
std::vector<std::optional<int>> slotsOf(std::span<const Enemy> opponents) {
    std::vector<std::optional<int>> slots(opponents.size());
    const auto isFree = [&slots](int slot) { return std::ranges::count(slots, slot) == 0; };
    for (std::size_t i = 0; i < opponents.size(); ++i) {
        if (const int slot = opponents[i].stats.s_num - 1;
            slot >= 0 && slot < kPartySize && isFree(slot)) {
            slots[i] = slot;
        }
    }
    for (std::optional<int>& place : slots) {
        for (int slot = 0; !place && slot < kPartySize; ++slot) {
            if (isFree(slot)) {
                place = slot;
            }
        }
    }
    return slots;
}

Earning earningOf(double base, double bonus) {
    // Each part is rounded before the sum: 10.5 and 2.5 give 11 + 3 = 14, where rounding the sum
    // would give 13. The bonus itself stays unrounded.
    return {.total = toInt64(roundHalfUp(base) + roundHalfUp(bonus)), .bonus = bonus};
}

}  // namespace brimhold::battle
