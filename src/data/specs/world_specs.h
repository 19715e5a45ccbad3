// Rows of the game-data tables on places, missions, guidance and the conquest war.
#pragma once

#include <array>
#include <string>

#include "data/codes.h"

namespace brimhold {

class Fields;

// A chapter.
struct DungeonSpec {
    int d_idx = 0;
    std::string d_name;
    int d_ap = 0;
    int d_boss_ap = 0;

    void fields(Fields& f);
};

// A floor of the hero tower.
struct TopStatSpec {
    int c_stage = 0;
    int use_ap = 0;

    void fields(Fields& f);
};

// A dungeon of the guardian ruins.
struct NineInfoSpec {
    struct Drop {
        RewardType reward_type = RewardType::None;
        int reward_drop_item = 0;
        int reward_min_cnt = 0;
        int reward_max_cnt = 0;
    };

    int nd_idx = 0;
    int use_ap = 0;
    std::array<Drop, 3> rewards{};

    void fields(Fields& f);
};

struct NineBossSpec {
    int boss_index = 0;  // The nd_idx of its dungeon.
    int lv = 0;
    std::string boss_name;
    std::string img;
    double hp = 0;

    void fields(Fields& f);
};

struct DailyMissionSpec {
    std::string d_title;
    int d_achieve_cnt = 0;
    RewardType d_reward_type1 = RewardType::None;
    int d_reward1 = 0;
    RewardType d_reward_type2 = RewardType::None;
    int d_reward2 = 0;

    void fields(Fields& f);
};

struct HelpSpec {
    std::string contents;  // Lines separated by "@".
    std::string cate1;
    std::string cate2;
    int h_idx = 0;

    void fields(Fields& f);
};

struct TipSpec {
    std::string tip_txt;
    bool open_yn = false;

    void fields(Fields& f);
};

// One page of a tutorial step.
struct TutorialPage {
    int id = 0;  // Its place among all pages, from 1.
    TutorialPageType t_type = TutorialPageType::None;
    int t_area = 0;
    int t_chapter = 0;
    int t_stage = 0;
    int t_img = 0;
    int t_img_type = 0;
    std::string t_target;
    std::string t_text;
    bool t_done = false;  // Kept on the device; the same for all pages of a step.
    int t_num = 0;        // The step.
    bool t_com = false;   // A step of the main tutorial, not of the scenario.
    int t_term = 0;       // The step that must be done first; 0 for none.

    void fields(Fields& f);
};

struct ConquerRewardSpec {
    int scr_type = 0;
    int min_rank = 0;
    int max_rank = 0;
    int scr_ruby = 0;
    std::string scr_text;

    void fields(Fields& f);
};

struct ConquerGuildFlagSpec {
    int scgf_idx = 0;
    int flag_type = 0;
    int pattern_type = 0;
    std::string img_name;

    void fields(Fields& f);
};

struct ConquerGuildSpec {
    int ja_max_guild_cnt = 0;
    int member_max_cnt = 0;
    int guild_make_cost = 0;
    int guild_leave_ct = 0;

    void fields(Fields& f);
};

struct ConquerSetInfoSpec {
    std::string nation;
    int grid_min = 0;  // Cells along a sector.
    int grid_max = 0;  // Cells along the world.
    int s_tp_max_cnt = 0;

    void fields(Fields& f);
};

struct ConquerQuarrySpec {
    int quarry_lv = 0;
    int make_s_cnt = 0;
    int upg_gold = 0;

    void fields(Fields& f);
};

struct ConquerWallSpec {
    int wall_lv = 0;
    int c_point = 0;
    double boom_min = 0;
    double boom_max = 0;
    int upg_gold = 0;
    int upg_s_cnt = 0;

    void fields(Fields& f);
};

// A party of monsters that can garrison a castle.
struct ConquerMonsterSpec {
    int m_lv = 0;
    int md_gold = 0;
    std::array<std::string, 4> images;  // m_img_1 to m_img_4.

    void fields(Fields& f);
};

}  // namespace brimhold
