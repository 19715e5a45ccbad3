// Skills as a battle uses them: a row of the game data with values that the fight changes.
#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "data/player/heroes.h"
#include "data/specs/unit_specs.h"

namespace brimhold {

class Specs;

struct BattleSkill : SkillSpec {
    BattleSkill() = default;
    // Sets the working copies from the row, so that the skill starts ready.
    explicit BattleSkill(const SkillSpec& spec);

    double s_copy_con = 0;
    double s_copy_delay = 0;   // How far the cooldown has come.
    double s_copy_delay2 = 0;  // Its length.
};

// Shared, because monsters with the same skill have one cooldown between them.
using SkillList = std::vector<std::shared_ptr<BattleSkill>>;

// A new record; null for skill 0 and for a level that the game data lacks.
std::shared_ptr<BattleSkill> getSkillSpec(const Specs& specs, SkillLevel skill);

// New records for a castle defender, without the skills that do not exist.
SkillList getSkillConquerSpec(const Specs& specs, std::span<const SkillLevel> skills);

// Hands all enemies of a battle the same record for the same skill and level.
class MonsterSkills {
public:
    explicit MonsterSkills(const Specs& specs) : specs_(specs) {}

    // Each call makes the records that it returns ready again.
    SkillList getSkillMonsterSpec(std::span<const SkillLevel> skills);

private:
    const Specs& specs_;
    std::map<const SkillSpec*, std::shared_ptr<BattleSkill>> records_;
};

}  // namespace brimhold
