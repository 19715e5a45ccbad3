#include "data/stats/pet_stats.h"

#include <cmath>
#include <map>

#include "core/numbers.h"

namespace brimhold {
namespace {

constexpr double kFramesPerSecond = 60;
constexpr std::string_view kPlaceholders[] = {"@@d1", "@@d2"};
// The text shows this value, but no enhancement changes it in battle.
constexpr auto kDamageOverTime = static_cast<PetBonus>(6);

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

std::string shownValue(PetBonus kind, double value) {
    const bool isTime = kind == PetBonus::Duration || kind == PetBonus::Delay;
    return numberText(std::abs(isTime ? value / kFramesPerSecond : value));
}

// The kinds of value that enhancement raises, in their order, each with its bonus at that level.
std::map<PetBonus, double> bonusesOf(int skill_index, int upgrade,
                                     std::span<const PetEnhanceEffectSpec> effects) {
    std::map<PetBonus, double> bonuses;
    for (const PetEnhanceEffectSpec& effect : effects) {
        if (effect.skill_index == skill_index && (upgrade == 0 || effect.pet_upgrade == upgrade)) {
            bonuses.emplace(effect.effect_type, effect.effect_val);
        }
    }
    return bonuses;
}

}  // namespace

double dmgfcn(const PetSpec& kind, int level, int upgrade) {
    const double atLevel = kind.att * (1 + (level - 1) * kind.att_lv_per);
    return std::floor(atLevel * (1 + upgrade * kind.att_up_per));
}

PetSkillSpec enhancedPetSkill(PetSkillSpec skill, int upgrade,
                              std::span<const PetEnhanceEffectSpec> effects) {
    for (const PetEnhanceEffectSpec& effect : effects) {
        double* value = valueRaisedBy(effect.effect_type, skill);
        if (value && effect.skill_index == skill.skill_index && effect.pet_upgrade == upgrade) {
            *value += effect.effect_val;
        }
    }
    return skill;
}

std::string string_change(const PetSkillSpec& skill, int upgrade,
                          std::span<const PetEnhanceEffectSpec> effects) {
    PetSkillSpec values = skill;
    std::string text = skill.skill_desc;
    const auto bonuses = bonusesOf(skill.skill_index, upgrade, effects);
    auto next = bonuses.begin();
    for (const std::string_view placeholder : kPlaceholders) {
        std::string replacement = "?";
        if (next != bonuses.end()) {
            const auto [kind, bonus] = *next++;
            const double* value = kind == kDamageOverTime ? &skill.dot : valueRaisedBy(kind, values);
            replacement = value ? shownValue(kind, *value) : replacement;
            replacement += upgrade == 0 ? "" : " (+" + shownValue(kind, bonus) + ")";
        }
        if (const std::size_t at = text.find(placeholder); at != std::string::npos) {
            text.replace(at, placeholder.size(), replacement);
        }
    }
    return text;
}

}  // namespace brimhold
