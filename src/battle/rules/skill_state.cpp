/*
 * Turns cooldown, MP and the side's delay into what a button shows. Missing MP overrides the
 * cooldown cover but not the side's, which is worked out apart.
 */
#include "battle/rules/skill_state.h"

#include "combat/rules/skills.h"

namespace brimhold::battle {
namespace {

constexpr double kSliverPercent = 0.1;
constexpr double kNoManaPercent = 99;

double missingPercent(double ratio) {
    // A ratio of 0.25 leaves 75 percent covered; from 1 upwards a sliver remains.
    return ratio < 1 ? 100 * (1 - ratio) : kSliverPercent;
}

}  // namespace

SkillState skillState(const BattleSkill& skill, const combat::Fighter& hero,
                      const combat::SideDelay& delay) {
    const bool usable = delay.ready() && combat::isUsable(skill, hero);
    const bool lacksMana = hero.data.s_mp.current < skill.s_mp;
    return {
        .usable = usable,
        .combo = usable && combat::inComboWindow(hero),
        .coverPercent = lacksMana ? kNoManaPercent : missingPercent(combat::cooldownRatio(skill))};
}

double delayCoverPercent(const combat::SideDelay& delay) {
    // Only a ratio of exactly 1 clears the cover; a fuller gauge gets the sliver.
    return delay.ratio() == 1 ? 0 : missingPercent(delay.ratio());
}

}  // namespace brimhold::battle
