// What the rules read from a skill's row: its kind, whether it is ready, and what it deals.
#pragma once

#include <optional>

#include "combat/rules/codes.h"
#include "data/stats/skills.h"

namespace brimhold {
class Random;
}

namespace brimhold::combat {

struct Fighter;

// A cast by hand while the caster's gauge is at least this full, in percent, starts a combo.
inline constexpr int kComboPer = 75;

// The image number; 0 when the row's s_skill_img is no number.
int imageOf(const SkillSpec& skill);
Category categoryOf(const SkillSpec& skill);
StatCodes codesOf(const SkillSpec& skill);
bool isForCasterAlone(const SkillSpec& skill);
bool healsOverTime(const SkillSpec& skill);
// A heal that takes ailments off first, so that even those whom healing would hurt gain by it.
bool isCure(const SkillSpec& skill);

// 1 or more when the skill is ready.
double cooldownRatio(const BattleSkill& skill);
// Ready, and its owner has the MP.
bool isUsable(const BattleSkill& skill, const Fighter& owner);
void stepCooldowns(Fighter& owner, double timeUnits);
// Takes the MP, as far as the caster has them, and restarts the cooldown.
void payForCast(BattleSkill& skill, Fighter& caster);

// A gauge that has run past full, while its owner waits in the queue, is outside the window.
bool inComboWindow(const Fighter& fighter);

// The raw amount of one hit on the cast's target number `n`, from 1. Negative for a heal.
double skillHitAmount(const SkillSpec& skill, const Fighter& caster, int n, Random& random);
// The HP that the draining skill gives its caster.
double drainedHp(const SkillSpec& skill, const Fighter& caster, const Fighter& target,
                 Random& random);
// The MP that the target loses to a skill that burns them.
std::optional<double> burntMana(const SkillSpec& skill, const Fighter& target);
bool emptiesGauge(const SkillSpec& skill);

}  // namespace brimhold::combat
