/*
 * Turns a row of the skill table into the record that the battle rules read, and answers from its
 * codes whom the skill is for and how it acts. The switches at the end hold the player's orders.
 */
#include "proto/rules/skill.h"

#include "combat/rules/skills.h"
#include "data/specs/unit_specs.h"

namespace brimhold::proto {
namespace {

// Values of s_cate1.
constexpr int kForAllies = 1;
constexpr int kForCaster = 3;
constexpr int kForCasterOrAllies = 4;

constexpr int kCharge = 39;
constexpr auto kManaDrain = static_cast<StatCode>(17);

}  // namespace

TargetGroup Skill::targetGroup() const {
    switch (category.s_cate1) {
        case kForAllies:
            return TargetGroup::Allies;
        case kForCaster:
            return TargetGroup::Caster;
        case kForCasterOrAllies:
            // With this code the number of targets decides: 1 means the caster, 3 means the
            // allies.
            return targetnum > 1 ? TargetGroup::Allies : TargetGroup::Caster;
        default:
            return TargetGroup::Opponents;
    }
}

bool Skill::runs() const {
    return skill == kCharge;
}

bool Skill::drainsMp() const {
    return stat_idx.has(kManaDrain);
}

// The damage range is stored as handed in; Fighter passes its own range from before any effect's
// bonus.
Skill makeSkill(const SkillSpec& row, double attacker_min_damage, double attacker_max_damage) {
    return {.skill = row.s_skill,
            .skill_img = combat::imageOf(row),
            .particle_effect = row.p_eff,
            .category = {row.s_cate1, row.s_cate2},
            .first_unit = static_cast<Priority>(row.s_first_unit),
            .targetnum = row.s_targetnum,
            .num = row.s_num,
            .damage = row.s_dmg,
            .mp = row.s_mp,
            .delay = row.s_delay,
            .con = row.s_con,
            .acp = row.s_acp,
            .dot_per = row.s_dot_per,
            .stat_idx = combat::StatCodes(row.s_stat_idx),
            .stat_per = row.s_stat_per,
            .attacker_min_damage = attacker_min_damage,
            .attacker_max_damage = attacker_max_damage};
}

// A tap on an ordered slot takes the order back. Otherwise the other orders are dropped first, so
// that a tap on slot 2 replaces an order for slot 1.
void SkillSwitches::tap(int slot) {
    if (at(slot).getActivation()) {
        at(slot).release();
        return;
    }
    for (SkillSwitch& other : switches) {
        other.release();
    }
    at(slot).set();
}

}  // namespace brimhold::proto
