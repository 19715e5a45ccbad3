/*
 * Answers what the battle asks of a skill's row, works out the raw amounts of its hits and runs
 * its cooldown. The cooldown counts upwards: stepCooldowns adds time to s_copy_delay,
 * cooldownRatio compares it with s_copy_delay2, and payForCast sets it back. Direct hits and
 * drained HP both start from rollAmount.
 */
#include "combat/rules/skills.h"

#include <charconv>
#include <cmath>

#include "combat/rules/fighter.h"
#include "combat/rules/formulas.h"
#include "combat/rules/vitals.h"

namespace brimhold::combat {
namespace {

constexpr int kCasterAloneType = 3;
constexpr double kRestartedCooldown = 0.01;

// Rounds down before the fixed part is added: a roll of 57 at an s_dmg of 150 gives 85, and a
// fixed 10 makes it 95. Each call rolls anew.
double rollAmount(const SkillSpec& skill, const Fighter& caster, Random& random) {
    return std::floor(caster.rollDamage(random) * skill.s_dmg / 100) + skill.s_fixed_dmg;
}

}  // namespace

int imageOf(const SkillSpec& skill) {
    const std::string& text = skill.s_skill_img;
    int image = 0;
    // Leaves the 0 in place when the text does not start with a number or the number overflows. It
    // stops at the first other character, so "12a" reads as 12.
    std::from_chars(text.data(), text.data() + text.size(), image);
    return image;
}

Category categoryOf(const SkillSpec& skill) {
    return {skill.s_cate1, skill.s_cate2};
}

StatCodes codesOf(const SkillSpec& skill) {
    return StatCodes(skill.s_stat_idx);
}

bool isForCasterAlone(const SkillSpec& skill) {
    return skill.s_type == kCasterAloneType;
}

bool healsOverTime(const SkillSpec& skill) {
    return categoryOf(skill).isBeneficial() && (skill.s_dot > 0 || skill.s_dot_per > 0);
}

bool isCure(const SkillSpec& skill) {
    return categoryOf(skill) == category::kHeal && codesOf(skill).isExactly(StatCode::Immunity);
}

double cooldownRatio(const BattleSkill& skill) {
    // A skill without a cooldown is always ready. The ratio is not capped and grows past 1 while
    // the skill lies unused.
    return skill.s_copy_delay2 > 0 ? skill.s_copy_delay / skill.s_copy_delay2 : 1;
}

bool isUsable(const BattleSkill& skill, const Fighter& owner) {
    return cooldownRatio(skill) >= 1 && owner.data.s_mp.current >= skill.s_mp;
}

void stepCooldowns(Fighter& owner, double timeUnits) {
    for (const auto& skill : owner.data.skillU) {
        // Slots may be empty.
        if (skill) {
            skill->s_copy_delay += timeUnits;
        }
    }
}

void payForCast(BattleSkill& skill, Fighter& caster) {
    caster.data.s_mp.current -= skill.s_mp;
    clampVitals(caster);
    skill.s_copy_delay = kRestartedCooldown;
}

bool inComboWindow(const Fighter& fighter) {
    // Rounding up lets 74.2 percent pass as 75, while 100.1 becomes 101 and falls outside.
    const double percent = std::ceil(fighter.gaugeRatio() * 100);
    return percent >= kComboPer && percent <= 100;
}

double skillHitAmount(const SkillSpec& skill, const Fighter& caster, int n, Random& random) {
    double amount = rollAmount(skill, caster, random);
    if (codesOf(skill).isExactly(StatCode::Chain)) {
        // Each further target takes half of the one before: 80, 40, 20 for n of 1, 2, 3.
        amount /= std::exp2(n - 1);
    }
    return categoryOf(skill).isBeneficial() ? -amount : amount;
}

double drainedHp(const SkillSpec& skill, const Fighter& caster, const Fighter& target,
                 Random& random) {
    // A fresh roll, so the HP gained need not match the damage that the hit dealt.
    const double share = std::floor(rollAmount(skill, caster, random) * skill.s_stat_per / 100);
    return std::ceil(afterDefence(share, target.now.def));
}

std::optional<double> burntMana(const SkillSpec& skill, const Fighter& target) {
    const int image = imageOf(skill);
    if (image != skill_image::kManaBurn && image != skill_image::kManaBlast) {
        return std::nullopt;
    }
    // Bosses lose 0, which still tells the caller that this skill burns mana; nullopt means that
    // it does not.
    const bool isBoss = target.statType != StatType::Ordinary;
    return isBoss ? 0 : std::floor(target.data.s_mp.current * skill.s_stat_per / 100);
}

bool emptiesGauge(const SkillSpec& skill) {
    return skill.s_skill == skill_number::kStagger || skill.s_skill == skill_number::kBigHit;
}

}  // namespace brimhold::combat
