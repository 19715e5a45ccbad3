// The records that a scene hands to the legacy engines. Times are in ticks: frames multiplied by
// the engine's speed step.
#pragma once

#include <string>
#include <vector>

#include "combat/rules/choices/priority.h"
#include "combat/rules/codes.h"
#include "data/codes.h"
#include "data/stats/combat_stats.h"

namespace brimhold::legacy::battle {

using combat::AttackType;
using combat::Category;
using combat::Priority;
using combat::Side;
using combat::StatCode;
using combat::StatCodes;

struct Cooldown {
    double current = 0;
    double length = 0;

    bool ready() const { return current >= length; }
};

struct Skill {
    struct Lasting {
        bool applies = false;
        double duration = 0;
    };

    int s_skill = 0;      // Picks the sounds and a few looks of their own.
    int s_skill_img = 0;  // Picks the icon, the frames and the status visual.
    std::string s_name;
    Category category{};
    int s_type = 0;
    Priority s_first_unit = Priority::Front;
    int s_targetnum = 1;
    double s_mp = 0;
    Cooldown s_delay;

    double s_dmg = 0;  // Percent of a damage roll.
    double s_fixed_dmg = 0;
    int s_num = 1;  // Hits on each target, unless the skill lasts.

    // The effect that it leaves on its targets.
    Lasting s_con;
    double s_acp = 0;  // Between two ticks of damage.
    StatCodes s_stat_idx;
    double s_stat_per = 0;
    double s_dot_per = 0;  // Percent of a damage roll. Without it s_dot counts for nothing.
    double s_dot = 0;
};

// What a piece of equipment adds to a normal attack.
struct Special {
    enum class Look { None, Lightning, RingOfFire };
    static constexpr int kAtEveryHit = 1;

    int s_term = kAtEveryHit;  // Other terms never come.
    Look s_effect = Look::None;
    double s_dmg = 0;  // Of the lightning's own hit.
    // The burn that it leaves: how long, how often and how much.
    double s_con = 0;
    double s_acp = 0;
    double s_con_dmg = 0;
};

struct UnitData {
    std::string s_img;
    int s_image_num = 0;
    Sex s_sex = Sex::None;
    AttackType s_att_type = AttackType::None;
    Job s_job = Job::None;
    int u_lev = 0;
    // A monster's record has these two instead.
    Job b_job = Job::None;
    int s_lv = 0;

    StatPool s_hp;
    StatPool s_mp;
    ActionPace s_acp;
    double t_hp = 0;  // What regeneration gives back.
    double t_mp = 0;

    double s_att_min = 0;
    double s_att_max = 0;
    double s_hit = 0;
    double s_def = 0;
    double s_dodge = 0;
    // Percentages: a critical hit's chance and bonus, the chances to counter and to stun, and the
    // share of the damage that heals the attacker.
    double s_cri = 0;
    double s_fatal = 0;
    double s_counter = 0;
    double s_faint = 0;
    double hp_suction = 0;
    // Chances in tenths: to break the target's defence, and to empty its gauge.
    double dis_dmg = 0;
    double r_acp = 0;

    std::vector<Skill> skillU;
    std::vector<Special> special;
};

enum class PetSkill { None, Heal, Mana, Poison, Haste };

struct PetData {
    std::string p_img;
    int p_image_num = 0;
    PetSkill p_type = PetSkill::None;
    double p_att = 0;
    ActionPace s_acp;
};

}  // namespace brimhold::legacy::battle
