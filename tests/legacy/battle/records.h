// Records without luck, which a test changes where it wants something to happen.
#pragma once

#include "legacy/battle/rules/fighter.h"

namespace brimhold::legacy::battle {

// It deals 100, and its gauge stands still.
inline UnitData plainUnit() {
    return {.s_img = "P_W1",
            .s_image_num = 5,
            .s_att_type = AttackType::Slash,
            .s_job = Job::Warrior,
            .u_lev = 1,
            .s_hp = {1000, 1000},
            .s_mp = {50, 100},
            .s_att_min = 100,
            .s_att_max = 100};
}

// One hit of a full roll on the first opponent.
inline Skill strikeSkill(int number = 13) {
    return {.s_skill = number,
            .s_skill_img = number,
            .category = {2, 1},
            .s_mp = 10,
            .s_delay = {600, 600},
            .s_dmg = 100};
}

inline ActiveEffect effectWith(StatCodes codes, double s_stat_per = 0, int image = 1) {
    return {.s_stat_per = s_stat_per,
            .codes = std::move(codes),
            .image = image,
            .duration = 600,
            .interval = 600};
}

}  // namespace brimhold::legacy::battle
