// A battle's start record, as each mode reads it. A reader gives nothing when no record is stored,
// when it lacks what the mode needs, or when it names no enemy.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "core/numbers.h"
#include "data/player/item.h"
#include "data/stats/combat_stats.h"

namespace brimhold {
class PlayerData;
}  // namespace brimhold

namespace brimhold::battle {

// As the record has it, which may be no more than a picture.
using Drop = Item;

// An enemy as the record has it.
struct EnemyRecord : Monster {
    // Of a raid boss.
    Id r_uid = 0;
    int b_chapter = 1;

    void fields(Fields& f);
};

struct Enemy {
    CombatStats stats;
    int c_round = 1;
    double drop_gold = 0;
    std::vector<Drop> drops;
};

// Gold or experience, of which `bonus` is the part that a buff has added.
struct Earning {
    std::int64_t total = 0;
    double bonus = 0;
};

// Of a stage or a tower floor.
struct RoundsRecord {
    std::vector<Enemy> enemies;
    Earning gold;
    Earning experience;
    std::optional<int> chapter;  // Only a stage has one.
};

struct RaidRecord {
    std::vector<Enemy> bosses;
    Id idx = 0;  // Names this attempt.
    Id r_uid = 0;
    int b_chapter = 1;
    bool bomb = false;
    std::int64_t bomb_gold = 0;
};

std::optional<RoundsRecord> readRoundsRecord(const PlayerData& data);
std::optional<RaidRecord> readRaidRecord(const PlayerData& data);
// The one foe of a party of nine.
std::optional<Enemy> readFoe(const PlayerData& data);
// Those of the stored record, whatever its mode.
std::vector<UnitImage> storedUnitImages(const PlayerData& data);

Enemy enemyOf(const Monster& record, MonsterSkills& skills);

// Where the heroes of another player's party stand: the slot, from 0, that their `s_num` names, or
// else the first that is free. Those for whom none is left get none.
std::vector<std::optional<int>> slotsOf(std::span<const Enemy> opponents);

Earning earningOf(double base, double bonus);

}  // namespace brimhold::battle
