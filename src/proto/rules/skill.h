// A fighter's skill, and the switch by which the player orders it.
#pragma once

#include "combat/rules/choices/targets.h"
#include "combat/rules/codes.h"

namespace brimhold {
struct SkillSpec;
}

namespace brimhold::proto {

using combat::Priority;
using combat::StatCode;

enum class TargetGroup { Allies, Caster, Opponents };

// Times are frame units.
struct Skill {
    int skill = 0;      // Its number.
    int skill_img = 0;  // The number of its icon and of its buff visual.
    int particle_effect = 0;
    combat::Category category{2, 1};
    Priority first_unit = Priority::Caster;
    int targetnum = 1;
    int num = 1;        // Hits on each target.
    double damage = 0;  // Percent of a rolled damage.
    double mp = 0;
    double delay = 0;  // The cooldown.

    // The effect that it leaves: none without a duration, and no ticks without an interval.
    double con = 0;
    double acp = 0;
    double dot_per = 0;  // Percent of a rolled damage at each tick.
    combat::StatCodes stat_idx{};
    double stat_per = 0;
    double attacker_min_damage = 0;
    double attacker_max_damage = 0;

    TargetGroup targetGroup() const;
    // Its caster runs up to the first target and back.
    bool runs() const;
    bool drainsMp() const;
};

Skill makeSkill(const SkillSpec& row, double attacker_min_damage, double attacker_max_damage);

// The state of a skill's button. The stat step judges it, and the skill bar shows it.
class SkillSwitch {
public:
    bool getAvailable() const { return available_; }
    bool getActivation() const { return activated_; }
    void setAvailable() { change(available_, true); }
    void setDisable() { change(available_, false); }
    void set() { change(activated_, true); }
    void release() { change(activated_, false); }

    bool showsOrangeFrame() const { return untouched_ || activated_; }
    bool showsYellowFrame() const { return untouched_ || (available_ && !activated_); }

    // The share of the cooldown that is left.
    double cover = 1;

private:
    void change(bool& flag, bool value) {
        flag = value;
        untouched_ = false;
    }

    bool available_ = false;
    bool activated_ = false;
    bool untouched_ = true;
};

// The switches of one hero. Slots count from 1.
struct SkillSwitches {
    std::vector<SkillSwitch> switches;
    // A hidden bar cannot be tapped again, so an order on it holds for one cast only.
    bool hidden = false;

    SkillSwitch& at(int slot) { return switches.at(slot - 1); }
    const SkillSwitch& at(int slot) const { return switches.at(slot - 1); }
    // Releases an activated switch; otherwise makes it the only activated one.
    void tap(int slot);
};

}  // namespace brimhold::proto
