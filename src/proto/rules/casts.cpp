/*
 * Carries out a skill in two separate parts. applySkill sends a skill with damage through
 * crowdDamage, which rolls for each target and hands the roll to help or harm, and a skill that
 * lasts through crowdEffect, which leaves the record and the flags to gettingSpellEffect. Damage
 * goes first, so a target that it fells gets no effect.
 */
#include "proto/rules/casts.h"

#include <algorithm>

#include "proto/rules/vitals.h"

namespace brimhold::proto {
namespace {

// The skill's numbers are percentages of the roll: a roll of 200 with a damage of 150 heals 300
// HP. Any other s_cate2 does nothing here.
void help(Fighter& target, const Skill& skill, double roll) {
    if (skill.category.s_cate2 == combat::category::kHeal.s_cate2) {
        recoverHP(target, {roll * skill.damage / 100});
    } else if (skill.category.s_cate2 == combat::category::kManaGain.s_cate2) {
        recoverMP(target, {roll * skill.stat_per / 100});
    }
}

void harm(const Fighter& caster, Fighter& target, const Skill& skill, double roll) {
    const double amount = roll * skill.damage / 100;
    if (skill.drainsMp()) {
        damageMP(target, {amount});
        return;
    }
    // Every hit carries the full amount, and the hits stop once the target falls. A drain, above,
    // is taken once whatever `num` says.
    for (int hit = 0; hit < skill.num && target.live; ++hit) {
        damageHP(target, blowOf(caster, amount));
    }
}

}  // namespace

void beginCast(Fighter& caster, int slot) {
    caster.cooldown(slot) = caster.skill(slot).delay;
    if (caster.skillbar && caster.skillbar->hidden) {
        caster.skillbar->at(slot).release();
    }
}

void crowdDamage(const Fighter& caster, const Skill& skill, const Fighters& targets,
                 Random& random) {
    int reached = 0;
    for (Fighter* target : targets) {
        // The fallen are passed over before the count goes up, so they use up none of the skill's
        // reach.
        if (!target->live || ++reached > skill.targetnum) {
            continue;
        }
        const int roll = rollBetween(caster.min_damage + caster.buffeffects.min_damage,
                                     caster.max_damage + caster.buffeffects.max_damage, random);
        target->runSkillEffect(skill.skill);
        if (skill.targetGroup() == TargetGroup::Allies) {
            help(*target, skill, roll);
        } else {
            harm(caster, *target, skill, roll);
        }
    }
}

void crowdEffect(const Skill& skill, const Fighters& targets) {
    // Here the fallen do use up reach: with a targetnum of 2 and the first target down, only the
    // second can get the effect.
    const int reach = std::min(skill.targetnum, static_cast<int>(targets.size()));
    for (int i = 0; i < reach; ++i) {
        Fighter& target = *targets[i];
        const bool resists = target.isImmunedCharacter && skill.stat_idx.hasDisabling();
        if (target.live && !resists) {
            gettingSpellEffect(target, skill);
        }
    }
}

void applySkill(const Fighter& caster, const Skill& skill, const Fighters& targets,
                Random& random) {
    if (skill.damage > 0) {
        crowdDamage(caster, skill, targets, random);
    }
    if (skill.con > 0) {
        crowdEffect(skill, targets);
    }
}

void gettingSpellEffect(Fighter& target, const Skill& skill) {
    // The first tick falls one `acp` after the start: a con of 300 and an acp of 60 put it at 240
    // left.
    target.effects.push_back({.skilldata = &skill,
                              .maxcon = skill.con,
                              .runtime = skill.con,
                              .nextgentime = skill.con - skill.acp,
                              .guiIndex = ++target.lastGuiIndex});
    target.onEffectAdded(target.effects.back());

    if (skill.stat_idx.has(StatCode::Stun)) {
        target.stunned = true;
        target.attackready = false;
        removeACP(target);
    }
    // Flags are only ever added here, so a new effect without a code does not clear what an
    // earlier one set.
    target.silence |= skill.stat_idx.has(StatCode::Silence);
    target.isTemptated |= skill.stat_idx.has(StatCode::Confusion);
    target.deathmark |= skill.stat_idx.has(StatCode::Deathmark);
}

}  // namespace brimhold::proto
