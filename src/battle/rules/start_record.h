// The parts of a battle's start record that several modes read.
#pragma once

#include <string>
#include <vector>

#include "data/stats/combat_stats.h"

namespace brimhold {
class Json;
class Specs;
}  // namespace brimhold

namespace brimhold::battle {

struct Drop {
    std::string item_image;
    ItemClass itemClass = ItemClass::None;
};

struct Enemy {
    CombatStats stats;
    int c_round = 1;
    double drop_gold = 0;
    std::vector<Drop> drops;
};

// Reads a list of monsters or a single one. Empty when any of them is not a monster.
std::vector<Enemy> readEnemies(const Specs& specs, const Json& monster);

// Gold or experience, of which `bonus` is the part that a buff has added.
struct Earning {
    std::int64_t total = 0;
    double bonus = 0;
};

Earning earningOf(double base, double bonus);

}  // namespace brimhold::battle
