/*
 * Builds a fighter from its stats and answers for its skill slots. The skills, their cooldowns and
 * the switches are parallel lists under one slot number, so their order must stay the same.
 */
#include "proto/rules/fighter.h"

#include <algorithm>

#include "combat/rules/formulas.h"

namespace brimhold::proto {
namespace {

constexpr double kSpeedOfOnePoint = 100;  // The speed that gains one gauge point in a frame unit.
constexpr int kFewestSwitches = 2;

}  // namespace

Fighter::Fighter(const CombatStats& data, double gauge)
    : position(data.s_num),
      job_type(data.s_job),
      attack_type(static_cast<AttackType>(data.s_att_type)),
      cur_hp(data.s_hp.current),
      max_hp(data.s_hp.maximum),
      cur_mp(data.s_mp.current),
      max_mp(data.s_mp.maximum),
      min_damage(data.s_att_min),
      max_damage(data.s_att_max),
      defence(data.s_def),
      hit_rate(data.s_hit),
      dodge_rate(data.s_dodge),
      critical_rate(data.s_cri),
      critical_damage_bonus_rate(data.s_fatal),
      ignore_defence_rate(data.dis_dmg),
      cur_acp(gauge * combat::kFullGauge),
      acpgen(data.s_acp.speed / kSpeedOfOnePoint),
      static_acpgen(acpgen),
      hpgen(data.t_hp),
      mpgen(data.t_mp) {
    // Empty rows are left out and the slots close up: with only the first and third rows filled,
    // the skills become slots 1 and 2.
    for (const auto& row : data.skillU) {
        if (row) {
            skilldata.push_back(makeSkill(*row, min_damage, max_damage));
        }
    }
    skill_cooldown.resize(skilldata.size());
}

std::optional<int> Fighter::getSkillIcon(int slot) const {
    // Only the upper end is checked; a slot below 1 makes the list's at() throw.
    return slot <= max_skills() ? std::optional(skill(slot).skill) : std::nullopt;
}

void Fighter::addSkillSwitches() {
    // A fighter with one skill still gets two switches, and the loop below disables the second.
    const int count = std::max(kFewestSwitches, max_skills());
    skillbar.emplace().switches.resize(count);
    for (int empty = max_skills() + 1; empty <= count; ++empty) {
        skillbar->at(empty).setDisable();
    }
}

bool Fighter::skillAvailable(int slot) const {
    // A skill that already waits to be cast does not count as available.
    return skillbar->at(slot).getAvailable() && skillReady != slot;
}

void Fighter::setAuto(bool on) {
    isAuto = on;
    if (!on) {
        attackready = false;
        skillReady = 0;
    }
}

}  // namespace brimhold::proto
