/*
 * Turns the stored start reply into a StartRecord, putting image folders under unit/ and looking
 * up each monster's skills from its skillArr.
 */
#include "proto/scenes/start_record.h"

#include "data/player_data.h"

namespace brimhold::proto {
namespace {

struct Foe : Monster {
    std::optional<int> num;

    void fields(Fields& f) {
        // Without this call the fields of Monster would not be read, only num.
        Monster::fields(f);
        f("num", num);
    }
};

struct Reply {
    std::vector<UnitImage> images;
    std::optional<int> chapter;
    std::vector<Foe> monster;
    BRIMHOLD_FIELDS(images, chapter, monster)
};

}  // namespace

StartRecord readStartRecord(const PlayerData& data) {
    // With nothing stored, an empty reply yields a record without images, chapter or monsters.
    const Reply stored = data.battle.startRecord<Reply>().value_or(Reply{});
    StartRecord record{.chapter = stored.chapter};
    for (const UnitImage& image : stored.images) {
        record.images.push_back({image.filename, "unit/" + image.ifolder});
    }
    MonsterSkills skills(data.specs);
    for (const Foe& foe : stored.monster) {
        // num may be absent, in which case the Unit keeps the position it already has.
        UnitData& monster = record.monsters.emplace_back(UnitData{foe, foe.num});
        monster.stats.skillU = skills.getSkillMonsterSpec(foe.skillArr);
    }
    return record;
}

}  // namespace brimhold::proto
