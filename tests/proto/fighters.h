// Plain fighters for the tests of the prototype battle.
#pragma once

#include "proto/rules/fighter.h"

namespace brimhold::proto {

// 1000 HP, 100 MP, blows of exactly 100, no defence, and a gauge that does not fill.
inline CombatStats plainStats(int position = 1, AttackType type = AttackType::Slash) {
    return {.s_num = position,
            .s_job = Job::Cleric,
            .s_img = "P_W1",
            .s_image_num = 13,
            .action_grp = 1,
            .s_att_type = codeOf(type),
            .s_att_min = 100,
            .s_att_max = 100,
            .s_hp = {1000, 1000},
            .s_mp = {100, 100}};
}

inline void teach(Fighter& fighter, Skill skill) {
    fighter.skilldata.push_back(std::move(skill));
    fighter.skill_cooldown.push_back(0);
}

struct Dummy : Fighter {
    explicit Dummy(int position = 1) : Fighter(plainStats(position), 0) {}

    void showAmount(Change, double amount) override { shown.push_back(amount); }

    std::vector<double> shown;
};

}  // namespace brimhold::proto
