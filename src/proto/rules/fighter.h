// The numbers and flags of a combatant. The rules change them, and tell through the virtual
// functions what a picture of the combatant would have to show.
#pragma once

#include <optional>
#include <vector>

#include "combat/rules/codes.h"
#include "data/stats/combat_stats.h"
#include "proto/rules/skill.h"

namespace brimhold::proto {

// Any other code shoots as a gun does, and counters in close combat.
using combat::AttackType;

// What the effects on a fighter add to its stats. Only damage and defence enter a formula.
struct Bonuses {
    double min_damage = 0;
    double max_damage = 0;
    double defence = 0;
    double dodge = 0;
    double critical_rate = 0;
    double critical_damage_bonus_rate = 0;
};

// A skill's lasting effect. Times are frame units.
struct Effect {
    const Skill* skilldata = nullptr;  // The caster's own record.
    double maxcon = 0;
    double runtime = 0;      // What is left.
    double nextgentime = 0;  // The next tick falls when no more than this is left.
    int guiIndex = 0;        // No other effect on this fighter has ever had it.
};

enum class Change { HpLoss, HpGain, Mp };

class Fighter {
public:
    // `gauge` is how full the action gauge starts, from 0 to 1.
    Fighter(const CombatStats& data, double gauge);
    Fighter(const Fighter&) = delete;
    Fighter& operator=(const Fighter&) = delete;
    virtual ~Fighter() = default;

    // Skill slots count from 1.
    int max_skills() const { return static_cast<int>(skilldata.size()); }
    const Skill& skill(int slot) const { return skilldata.at(slot - 1); }
    double& cooldown(int slot) { return skill_cooldown.at(slot - 1); }
    // The skill's number; none for an empty slot.
    std::optional<int> getSkillIcon(int slot) const;

    // Lets the player order the skills. The three functions after it need this.
    void addSkillSwitches();
    bool skillAvailable(int slot) const;
    bool getSkillActivate(int slot) const { return skillbar->at(slot).getActivation(); }
    void setSkillActivate(int slot) { skillbar->at(slot).set(); }

    // Switching it off also takes back what the fighter was ready to do.
    void setAuto(bool on);

    virtual void showAmount(Change, double) {}
    virtual void onEffectAdded(const Effect&) {}
    virtual void onEffectRemoved(const Effect&) {}
    virtual void onDeath() {}
    // The skill of that number is about to hurt or heal this fighter.
    virtual void runSkillEffect(int) {}

    bool live = true;
    bool isMonster = false;
    bool isImmunedCharacter = false;  // To the effects of skills that stun, silence or confuse.
    int position;                     // Basic attacks go for the smallest.
    Job job_type;
    AttackType attack_type;

    double cur_hp;
    double max_hp;
    double cur_mp;
    double max_mp;
    double min_damage;
    double max_damage;
    double defence;
    double hit_rate;  // Per mille, as is the next.
    double dodge_rate;
    double critical_rate;
    double critical_damage_bonus_rate;
    double ignore_defence_rate;

    // The action gauge, its gain in the next stat step, and its gain in a frame unit.
    double cur_acp;
    double acpgen;
    double static_acpgen;

    // What is regained at a time, and the frame units since the last time.
    double hpgen;
    double mpgen;
    double hpgen_timestack = 1;
    double mpgen_timestack = 1;
    double self_mpgen_timestack = 1;

    std::vector<Effect> effects;  // The oldest first.
    int lastGuiIndex = 0;
    Bonuses buffeffects;
    double thorns_damage = 0;
    bool stunned = false;
    bool silence = false;
    bool isTemptated = false;  // Confused: takes its own side for the other.
    bool deathmark = false;
    bool counterChance = false;  // Answers basic attacks. No rule sets it.

    // Effects point into this list, so it must not change once a skill has been cast.
    std::vector<Skill> skilldata;
    std::vector<double> skill_cooldown;
    std::optional<SkillSwitches> skillbar;
    bool isAuto = true;
    int autoskillcooldown = 0;  // Stat steps until the next skill may be chosen.

    bool attackready = false;
    int skillReady = 0;  // The slot that it is ready to cast; 0 for a basic attack.
    bool attackApproved = false;
};

using Fighters = std::vector<Fighter*>;

}  // namespace brimhold::proto
