/*
 * Fills the placeholders of a pet skill's description with numbers. The effect rows tell which
 * types of value the skill has, the skill's own record gives the amounts, and at an enhancement
 * the matching row adds its bonus in brackets. The values then go into the placeholders by
 * position, so their order matters.
 */
#include "common/heroes/pet_skill_text.h"

#include <fmt/core.h>

#include <cmath>
#include <map>

#include "core/numbers.h"
#include "data/specs/specs.h"

namespace brimhold {
namespace {

// Times are stored in frames: 90 reads as 1.5.
constexpr double kFramesPerSecond = 60;

constexpr std::string_view kPlaceholders[] = {"@@d1", "@@d2"};

double valueOf(const PetSkillSpec& skill, PetBonus type) {
    switch (type) {
        case PetBonus::Duration:
            return skill.con;
        case PetBonus::FixedDamage:
            return skill.fixed_dmg;
        case PetBonus::StatPercent:
        case PetBonus::OtherStatPercent:
            return skill.stat_per;
        case PetBonus::Delay:
            return skill.delay;
        case PetBonus::DamageOverTime:
            return skill.dot;
        default:
            return 0;
    }
}

std::string amountText(double amount, PetBonus type) {
    const bool frames = type == PetBonus::Duration || type == PetBonus::Delay;
    // The sign is dropped, so -20 reads as 20 and the description's wording has to say which way
    // it goes.
    return numberText(std::abs(frames ? amount / kFramesPerSecond : amount));
}

// The skill's values in the order of their types, each with its bonus at that enhancement.
std::vector<std::string> valueTexts(const PetSkillSpec& skill,
                                    std::span<const PetEnhanceEffectSpec> effects, int upgrade) {
    // Sorted by the type's code, so the order of the rows in the game data does not decide which
    // value becomes @@d1.
    std::map<PetBonus, std::string> byType;
    for (const PetEnhanceEffectSpec& effect : effects) {
        // At enhancement 0 the rows of every enhancement count, as they only tell the types.
        if (effect.skill_index != skill.skill_index ||
            (upgrade != 0 && effect.pet_upgrade != upgrade)) {
            continue;
        }
        std::string text = amountText(valueOf(skill, effect.effect_type), effect.effect_type);
        if (upgrade != 0) {
            text += fmt::format(" (+{})", amountText(effect.effect_val, effect.effect_type));
        }
        // Keeps the first row of a type, since at enhancement 0 the same type can come up
        // repeatedly.
        byType.try_emplace(effect.effect_type, std::move(text));
    }
    std::vector<std::string> texts;
    for (auto& [type, text] : byType) {
        texts.push_back(std::move(text));
    }
    return texts;
}

}  // namespace

std::string string_change(const Specs& specs, SkillLevel skill, int upgrade) {
    const PetSkillSpec* row = specs.getPetSkill(skill.lv, skill.skill);
    return row != nullptr ? string_change(*row, specs.getPetEnhanceEffect(), upgrade)
                          : std::string();
}

std::string string_change(const PetSkillSpec& skill, std::span<const PetEnhanceEffectSpec> effects,
                          int upgrade) {
    std::vector<std::string> values = valueTexts(skill, effects, upgrade);
    if (values.empty()) {
        // The game data knows no such enhancement, so the skill reads as it does without one.
        values = valueTexts(skill, effects, 0);
    }
    // Exactly one value per placeholder: missing ones become "0" and surplus ones are cut, which
    // also keeps the index below in range.
    values.resize(std::size(kPlaceholders), "0");

    std::string text = skill.skill_desc;
    for (std::size_t i = 0; i < values.size(); ++i) {
        if (const std::size_t at = text.find(kPlaceholders[i]); at != std::string::npos) {
            text.replace(at, kPlaceholders[i].size(), values[i]);
        }
    }
    return text;
}

}  // namespace brimhold
