#include "battle/rules/start_record.h"

#include "core/json.h"
#include "data/player_data.h"
#include "data/stats/skills.h"
#include "data/wire.h"

namespace brimhold::battle {
namespace {

std::vector<Drop> readDrops(const Json& drop_item) {
    std::vector<Drop> drops;
    for (const Json& entry : drop_item.items()) {
        if (const Json& item = entry["item"]; item.isObject()) {
            Drop& drop = drops.emplace_back(readBareItem(item));
            // A raid boss's drops name their picture beside the item.
            drop.item_image = item["item_image"].asText(entry["item_image"].text());
        }
    }
    return drops;
}

// Reads a list of monsters or a single one. Empty when any of them is not a monster.
std::vector<Enemy> readEnemies(const Specs& specs, const Json& monster) {
    MonsterSkills skills(specs);
    std::vector<Enemy> enemies;
    for (const Json& record : wire::recordsOf(monster)) {
        std::optional<Enemy> enemy = readEnemy(record, skills);
        if (!enemy) {
            return {};
        }
        enemies.push_back(std::move(*enemy));
    }
    return enemies;
}

Json storedRecord(const PlayerData& data) {
    return data.battle.startRecord().value_or(Json());
}

}  // namespace

std::optional<RoundsRecord> readRoundsRecord(const PlayerData& data) {
    const Json record = storedRecord(data);
    // The records of the other modes have a single monster, or pay nothing by themselves.
    if (!record["monster"].isList() || !record.has("exp1")) {
        return std::nullopt;
    }
    RoundsRecord read{
        .enemies = readEnemies(data.specs, record["monster"]),
        .gold = earningOf(record["gold1"].asDouble(), record["gold2"].asDouble()),
        .experience = earningOf(record["exp1"].asDouble(), record["exp2"].asDouble())};
    if (record.has("chapter")) {
        read.chapter = record["chapter"].asInt();
    }
    return read.enemies.empty() ? std::nullopt : std::optional(std::move(read));
}

std::optional<RaidRecord> readRaidRecord(const PlayerData& data) {
    const Json record = storedRecord(data);
    const Json& first = record["monster"][0];
    if (!first.has("r_uid")) {
        return std::nullopt;
    }
    RaidRecord read{.bosses = readEnemies(data.specs, record["monster"]),
                    .idx = record["idx"].asInt64(),
                    .r_uid = first["r_uid"].asInt64(),
                    .b_chapter = first["b_chapter"].asInt(1),
                    .bomb = record["bomb"].asInt() == 1,
                    .bomb_gold = record["bomb_gold"].asInt64()};
    return read.bosses.empty() ? std::nullopt : std::optional(std::move(read));
}

std::optional<Enemy> readFoe(const PlayerData& data) {
    MonsterSkills skills(data.specs);
    // The records of the other modes have a list of monsters, which is no monster.
    return readEnemy(storedRecord(data)["monster"], skills);
}

std::vector<UnitImage> storedUnitImages(const PlayerData& data) {
    return readUnitImages(storedRecord(data)["images"]);
}

std::vector<UnitImage> readUnitImages(const Json& images) {
    std::vector<UnitImage> read;
    for (const Json& image : images.items()) {
        read.push_back({image["filename"].asText(), image["ifolder"].asText()});
    }
    return read;
}

std::optional<Enemy> readEnemy(const Json& record, MonsterSkills& skills) {
    if (!record.has("s_img") || !record.has("s_hp")) {
        return std::nullopt;
    }
    return Enemy{.stats = readMonster(record, skills),
                 .c_round = record["c_round"].asInt(1),
                 .drop_gold = record["drop_gold"].asDouble(),
                 .drops = readDrops(record["drop_item"])};
}

Earning earningOf(double base, double bonus) {
    return {.total = toInt64(roundHalfUp(base) + roundHalfUp(bonus)), .bonus = bonus};
}

}  // namespace brimhold::battle
