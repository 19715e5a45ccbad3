/*
 * Works out a pet's attack from its level and enhancement, and adds the matching enhancement
 * bonuses to its skill.
 */
#include "data/stats/pet_stats.h"

#include <cmath>

namespace brimhold {
namespace {

// Null for a bonus that changes nothing.
double* valueRaisedBy(PetBonus bonus, PetSkillSpec& skill) {
    switch (bonus) {
        case PetBonus::Duration:
            return &skill.con;
        case PetBonus::FixedDamage:
            return &skill.fixed_dmg;
        case PetBonus::StatPercent:
        case PetBonus::OtherStatPercent:
            return &skill.stat_per;
        case PetBonus::Delay:
            return &skill.delay;
        default:
            return nullptr;
    }
}

}  // namespace

double dmgfcn(const PetSpec& kind, int level, int upgrade) {
    const double atLevel = kind.att * (1 + (level - 1) * kind.att_lv_per);
    return std::floor(atLevel * (1 + upgrade * kind.att_up_per));
}

PetSkillSpec enhancedPetSkill(PetSkillSpec skill, int upgrade,
                              std::span<const PetEnhanceEffectSpec> effects) {
    // `skill` is a copy, so the caller's stays unchanged. Several matching rows add up.
    for (const PetEnhanceEffectSpec& effect : effects) {
        double* value = valueRaisedBy(effect.effect_type, skill);
        if (value && effect.skill_index == skill.skill_index && effect.pet_upgrade == upgrade) {
            *value += effect.effect_val;
        }
    }
    return skill;
}

}  // namespace brimhold
