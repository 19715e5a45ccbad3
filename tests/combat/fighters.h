// Plain fighters and skills for tests: nothing is left to chance until a test asks for it.
#pragma once

#include <deque>

#include "combat/rules/fighter.h"
#include "core/random.h"

namespace brimhold::combat {

// Deals exactly 100, has 1000 HP and no defence, and its gauge stands still.
inline CombatStats plainStats() {
    return {.s_sex = Sex::Male,
            .s_job = Job::Cleric,
            .s_att_type = 1,
            .s_att_min = 100,
            .s_att_max = 100,
            .s_hp = {1000, 1000},
            .s_mp = {100, 100}};
}

// One hit of 100 % on the first enemy.
inline SkillSpec damageSkill() {
    return {.s_skill = 2,
            .s_skill_img = "2",
            .s_cate1 = 2,
            .s_cate2 = 1,
            .s_first_unit = 2,
            .s_targetnum = 1,
            .s_num = 1,
            .s_dmg = 100,
            .s_delay = 600};
}

inline SkillSpec skillOfKind(Category kind) {
    SkillSpec skill = damageSkill();
    skill.s_cate1 = kind.s_cate1;
    skill.s_cate2 = kind.s_cate2;
    return skill;
}

// Leaves an effect for 180 time units, and deals nothing.
inline SkillSpec effectSkill(Category kind, std::vector<int> codes, double strength = 50) {
    SkillSpec skill = skillOfKind(kind);
    skill.s_dmg = 0;
    skill.s_stat_idx = std::move(codes);
    skill.s_stat_per = strength;
    skill.s_con = 180;
    skill.s_acp = 60;
    return skill;
}

inline ActiveEffect lasting(StatCodes codes, double strength = 0, int image = 0) {
    return {.s_stat_per = strength,
            .codes = std::move(codes),
            .image = image,
            .duration = 1e6,
            .interval = 1e6};
}

// Fighters for tests of the rules alone.
class Roster {
public:
    Fighter& add(Side side, StatType statType = StatType::Ordinary) {
        const int place = ++count_[side == Side::Enemy];
        Fighter& fighter = owned_.emplace_back(
            plainStats(), side, side == Side::Player ? place : 100 * place, statType);
        everyone.push_back(&fighter);
        return fighter;
    }

    Fighters everyone;
    Random random{7};

private:
    std::deque<Fighter> owned_;
    int count_[2] = {0, 0};
};

// The share of many tries in which `attempt` comes true, in percent.
template <class Attempt>
double percentOf(Attempt attempt) {
    constexpr int kTries = 20000;
    int successes = 0;
    for (int i = 0; i < kTries; ++i) {
        successes += attempt() ? 1 : 0;
    }
    return successes * 100.0 / kTries;
}

}  // namespace brimhold::combat
