#include "battle/rules/start_record.h"

#include "core/json.h"
#include "core/numbers.h"
#include "data/stats/skills.h"
#include "data/wire.h"

namespace brimhold::battle {
namespace {

std::vector<Drop> readDrops(const Json& drop_item) {
    std::vector<Drop> drops;
    for (const Json& entry : drop_item.items()) {
        if (const Json& item = entry["item"]; item.isObject()) {
            // A raid boss's drops name their picture beside the item.
            drops.push_back({item["item_image"].asText(entry["item_image"].text()),
                             static_cast<ItemClass>(item["class"].asInt())});
        }
    }
    return drops;
}

}  // namespace

std::vector<Enemy> readEnemies(const Specs& specs, const Json& monster) {
    MonsterSkills skills(specs);
    std::vector<Enemy> enemies;
    for (const Json& record : wire::recordsOf(monster)) {
        if (!record.has("s_img") || !record.has("s_hp")) {
            return {};
        }
        enemies.push_back({.stats = readMonster(record, skills),
                           .c_round = record["c_round"].asInt(1),
                           .drop_gold = record["drop_gold"].asDouble(),
                           .drops = readDrops(record["drop_item"])});
    }
    return enemies;
}

Earning earningOf(double base, double bonus) {
    return {.total = toInt64(roundHalfUp(base) + roundHalfUp(bonus)), .bonus = bonus};
}

}  // namespace brimhold::battle
