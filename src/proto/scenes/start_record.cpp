#include "proto/scenes/start_record.h"

#include "battle/rules/start_record.h"
#include "data/player_data.h"
#include "data/wire.h"

namespace brimhold::proto {
namespace {

std::optional<int> numberIn(const Json& record, std::string_view key) {
    return record.has(key) ? std::optional(record[key].asInt()) : std::nullopt;
}

}  // namespace

StartRecord readStartRecord(const PlayerData& data) {
    const Json stored = data.battle.startRecord().value_or(Json());
    StartRecord record{.chapter = numberIn(stored, "chapter")};
    for (const battle::UnitImage& image : battle::readUnitImages(stored["images"])) {
        record.images.push_back({image.filename, "unit/" + image.ifolder});
    }
    MonsterSkills skills(data.specs);
    for (const Json& monster : wire::recordsOf(stored["monster"])) {
        const std::optional<battle::Enemy> enemy = battle::readEnemy(monster, skills);
        if (!enemy) {
            return {};
        }
        record.monsters.push_back({enemy->stats, numberIn(monster, "num")});
    }
    return record;
}

}  // namespace brimhold::proto
