/*
 * Builds the effects that fighters carry and applies their stat codes. The builders leave id, left
 * and countdown alone, since Fighter::addEffect sets them as it appends the effect. applyStatCodes
 * writes into the carrier's `now`, so Fighter::resetCondition has to run before the effects are
 * applied anew, or their shares would pile up. Counter, reflect and damage-cut codes change no
 * stat here; resolveHit looks for them in the target's effects.
 */
#include "legacy/battle/rules/effects.h"

#include <cmath>

namespace brimhold::legacy::battle {
namespace {

constexpr double kFaintTicks = 240;
constexpr double kPetEffectTicks = 120;
constexpr double kHastePercent = 20;
constexpr int kBurnImage = 19;
constexpr int kHasteImage = 22;

double damageOverTime(const Skill& skill, const Fighter& caster, Random& random) {
    if (skill.s_dot_per <= 0) {
        return 0;
    }
    // Rolled once, as the effect is built. floor lowers both signs: a roll of 25 at 50 % with no
    // s_dot gives 12 damage, but a heal of 13.
    const double amount = caster.rollDamage(random) * skill.s_dot_per / 100 + skill.s_dot;
    return std::floor(skill.category.isBeneficial() ? -amount : amount);
}

}  // namespace

ActiveEffect faintEffect() {
    // The category makes isFainted true and the lone Stun code makes isStunned true, so a second
    // code here would break the latter.
    return {.category = combat::category::kDisable,
            .codes = {StatCode::Stun},
            .image = combat::skill_image::kFaint,
            .duration = kFaintTicks,
            .interval = kFaintTicks};
}

ActiveEffect burnEffect(const Special& special) {
    return {.category = combat::category::kDebuff,
            .image = kBurnImage,
            .duration = special.s_con,
            .interval = special.s_acp,
            .s_hpDot = special.s_con_dmg};
}

ActiveEffect effectOf(const Skill& skill, const Fighter& caster, Random& random) {
    return {.category = skill.category,
            .s_stat_per = skill.s_stat_per,
            .codes = skill.s_stat_idx,
            .image = skill.s_skill_img,
            .duration = skill.s_con.duration,
            .interval = skill.s_acp,
            .s_hpDot = damageOverTime(skill, caster, random)};
}

ActiveEffect petPoison(double p_att) {
    return {.category = combat::category::kDebuff,
            .image = combat::skill_image::kPoison,
            .duration = kPetEffectTicks,
            .interval = kPetEffectTicks,
            .s_hpDot = std::floor(p_att)};
}

ActiveEffect petHaste() {
    return {.category = combat::category::kSelfBuff,
            .s_stat_per = kHastePercent,
            .codes = {StatCode::SpeedUp},
            .image = kHasteImage,
            .duration = kPetEffectTicks,
            .interval = kPetEffectTicks};
}

void applyStatCodes(Fighter& carrier, const ActiveEffect& effect) {
    Condition& now = carrier.now;
    // Reads the value as it stands, so two effects of 10 % take a defence of 100 to 110 and then
    // to 121.
    const auto shareOf = [&](double value) { return std::floor(value * effect.s_stat_per / 100); };
    for (const StatCode code : effect.codes) {
        switch (code) {
            case StatCode::AttackUp:
                now.dmgMin += shareOf(now.dmgMin);
                now.dmgMax += shareOf(now.dmgMax);
                break;
            case StatCode::DefenceUp:
                now.def += shareOf(now.def);
                break;
            case StatCode::CriticalChance:
                // Adds points, not a share: 5 with an effect of 10 becomes 15.
                now.cri += effect.s_stat_per;
                break;
            case StatCode::CriticalBonus:
                now.fatal += shareOf(now.fatal);
                break;
            case StatCode::DodgeUp:
                now.dodge += shareOf(now.dodge);
                break;
            case StatCode::SpeedUp:
                // Takes its share from the record's speed, so hastes add up without compounding.
                now.gaugeRate += shareOf(carrier.data.s_acp.speed);
                break;
            case StatCode::Stun:
                now.headBing = true;
                now.gaugeRate = 0;
                break;
            default:
                break;
        }
    }
}

}  // namespace brimhold::legacy::battle
