// Rows of the game-data tables on heroes, skills, pets and formations.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/codes.h"

namespace brimhold {

class Fields;

// A kind of hero, at level 1.
struct UnitSpec {
    int s_idx = 0;
    std::string s_name;
    std::string s_full_name;
    std::string s_desc;
    int sort = 0;
    bool open_yn = false;  // Released.
    HireRule s_open = HireRule::Always;
    int s_term = 0;  // The chapter to clear before hiring.
    int s_gold = 0;
    int s_honor = 0;
    int s_set_lv = 0;
    int s_set_ruby = 0;
    std::string s_img;
    int s_image_num = 0;
    int s_class = 0;
    Job s_job = Job::None;
    Sex s_sex = Sex::None;
    int s_att_type = 0;
    int action_grp = 0;
    double s_att = 0;
    double s_def = 0;
    double s_hp = 0;
    double s_mp = 0;
    double s_cri = 0;
    double s_fatal = 0;
    double s_dodge = 0;
    double s_hit = 0;
    double s_acp = 0;
    double s_counter = 0;
    double s_up_att = 0;  // Gained with each level, as are the next two.
    double s_up_def = 0;
    double s_up_hp = 0;
    std::array<int, 3> skills{};  // s_skill1 to s_skill3; 0 for none.
    bool load_yn = false;         // May appear on the loading panel.
    std::string load_txt;

    void fields(Fields& f);
};

// One level of a skill. The combat rules give meaning to its codes.
struct SkillSpec {
    int s_idx = 0;
    int s_skill = 0;
    int s_skill_lv = 0;
    std::string s_name;
    std::string s_content;
    std::string s_skill_img;
    int s_cate1 = 0;
    int s_cate2 = 0;
    int s_type = 0;
    int s_first_unit = 0;
    int s_targetnum = 0;
    int s_num = 0;  // Hits.
    double s_dmg = 0;
    double s_fixed_dmg = 0;
    double s_mp = 0;
    std::vector<int> s_stat_idx;
    double s_stat_per = 0;
    double s_dot = 0;
    double s_dot_per = 0;
    double s_con = 0;  // Duration of the effect.
    double s_acp = 0;
    double s_delay = 0;  // Cooldown.
    int s_learn_lv = 0;
    int s_gold = 0;
    int p_eff = 0;

    void fields(Fields& f);
};

// Where a figure's shadow lies on either side of the field, and its scale.
struct ShadowSpec {
    std::string s_img;
    double s_x = 0;
    double s_y = 0;
    double s_x2 = 0;
    double s_y2 = 0;
    double s_w = 0;
    double s_h = 0;
    double bar_lift = 0;  // Raises the status bar of a tall figure. Servers may leave it out.

    void fields(Fields& f);
};

// What an evolution step asks for.
struct EvolveSpec {
    int s_step = 0;
    int item_idx = 0;
    int num = 0;
    int limit_lv = 0;

    void fields(Fields& f);
};

// The flat bonus of a job at an evolution step.
struct EvolveStatSpec {
    Job s_job = Job::None;
    int s_step = 0;
    double up_s_att = 0;
    double up_s_def = 0;
    double up_s_hp = 0;
    double up_s_mp = 0;
    double up_s_cri = 0;
    double up_s_fatal = 0;
    double up_s_dodge = 0;
    double up_s_acp = 0;
    double up_s_hit = 0;

    void fields(Fields& f);
};

// What a party's evolution steps add to its slot buffs, in percent.
struct EvolvePositionSpec {
    double e_att = 0;
    double e_def = 0;
    double e_hp = 0;

    void fields(Fields& f);
};

struct PetSpec {
    int pet_index = 0;
    std::string img;
    int img_num = 0;
    std::string pet_name;
    int pet_class = 0;
    int skill1 = 0;
    int action_grp = 0;
    double att = 0;
    double att_lv_per = 0;
    double att_up_per = 0;
    int sell_price = 0;
    int fusion_price = 0;

    void fields(Fields& f);
};

struct PetSkillSpec {
    int skill_index = 0;
    int skill_level = 0;
    int skill_type = 0;
    std::string skill_img;
    std::string skill_name;
    std::string skill_desc;
    int cate1 = 0;
    int cate2 = 0;
    int first_unit = 0;
    int targetnum = 0;
    int num = 0;
    double dmg = 0;
    double fixed_dmg = 0;
    double con = 0;
    double acp = 0;
    double stat_per = 0;
    std::vector<int> stat_idx;
    double delay = 0;
    double dot = 0;
    double dot_per = 0;

    void fields(Fields& f);
};

// Enhancing a pet of one class by giving up a pet of class `r_pet_class`.
struct PetEnhanceSpec {
    int pet_upgrade = 0;
    int pet_class = 0;
    int r_pet_class = 0;
    double chance = 0;  // Percent.
    int price = 0;
    double e_point = 0;

    void fields(Fields& f);
};

struct PetEnhanceEffectSpec {
    int skill_index = 0;
    int pet_upgrade = 0;
    PetBonus effect_type = PetBonus::None;
    double effect_val = 0;

    void fields(Fields& f);
};

// An offer of pet eggs.
struct PetGachaSpec {
    int g_index = 0;
    std::string g_name;
    std::string g_desc;
    std::string ten_desc;
    bool open_yn = false;
    RewardType spend_type = RewardType::None;
    int spend_amount = 0;
    RewardType ten_type = RewardType::None;
    int ten_amount = 0;
    int use_ticket = 0;  // The ticket's item id; 0 for none.
    int sort = 0;

    void fields(Fields& f);
};

// A buff that a formation slot can roll.
struct PositionSpec {
    SlotStat position_stat = SlotStat::None;
    int position_grade = 0;
    double default_per = 0;
    double level_per = 0;
    double chance = 0;

    void fields(Fields& f);
};

struct PositionLevelSpec {
    int p_level = 0;
    int upgrade_gold = 0;

    void fields(Fields& f);
};

}  // namespace brimhold
