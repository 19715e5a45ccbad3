/*
 * Makes battle records from skill rows. Heroes and castle defenders get a new record for each
 * skill, while MonsterSkills keeps its records and hands them out again.
 */
#include "data/stats/skills.h"

#include "data/specs/specs.h"

namespace brimhold {

// s_copy_delay starts at the full length, which is what makes the skill ready.
BattleSkill::BattleSkill(const SkillSpec& spec)
    : SkillSpec(spec),
      s_copy_con(spec.s_con),
      s_copy_delay(spec.s_delay),
      s_copy_delay2(spec.s_delay) {}

std::shared_ptr<BattleSkill> getSkillSpec(const Specs& specs, SkillLevel skill) {
    const SkillSpec* row = skill.skill == 0 ? nullptr : specs.skillInfo(skill.skill, skill.lv);
    return row ? std::make_shared<BattleSkill>(*row) : nullptr;
}

SkillList getSkillConquerSpec(const Specs& specs, std::span<const SkillLevel> skills) {
    SkillList records;
    for (const SkillLevel skill : skills) {
        if (auto record = getSkillSpec(specs, skill)) {
            records.push_back(std::move(record));
        }
    }
    return records;
}

SkillList MonsterSkills::getSkillMonsterSpec(std::span<const SkillLevel> skills) {
    SkillList result;
    for (const SkillLevel skill : skills) {
        for (const SkillSpec& row : specs_.specSkillInfo()) {
            if (row.s_skill != skill.skill || row.s_skill_lv != skill.lv) {
                continue;
            }
            // The row's address is the key, so the rows must not move while this object lives. An
            // existing record is overwritten in place, which also resets it for monsters that hold
            // it already.
            std::shared_ptr<BattleSkill>& record = records_[&row];
            if (!record) {
                record = std::make_shared<BattleSkill>();
            }
            *record = BattleSkill(row);
            result.push_back(record);
        }
    }
    return result;
}

}  // namespace brimhold
