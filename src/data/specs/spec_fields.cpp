// The columns of each game-data table.
#include <algorithm>

#include "data/specs/item_specs.h"
#include "data/specs/unit_specs.h"
#include "data/specs/world_specs.h"
#include "data/wire.h"

namespace brimhold {
namespace {

using wire::numbered;

// A battle makes every hit of a skill and every picture of a pet at once. Neither comes near these.
constexpr int kMostHits = 50;
constexpr int kMostPetPictures = 200;

// Handles a run of columns that differ only in their number, with array position i under number i
// + 1: `classChances[0]` goes under "item_class_1" and `classChances[4]` under "item_class_5". The
// size of the array alone decides how many columns are visited, so a table with more of them needs
// a larger array in the header.
template <typename Value, std::size_t Count>
void series(Fields& f, std::string_view stem, std::array<Value, Count>& values) {
    for (std::size_t i = 0; i < Count; ++i) {
        f(numbered(stem, i), values[i]);
    }
}

}  // namespace

// The macro is given nothing but member names, so these must match the table's columns letter for
// letter; renaming a member here means renaming its column. Columns that need other handling, such
// as flags and numbered series, are listed apart from it.
void UnitSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, s_idx, s_name, s_full_name, s_desc, sort, s_open, s_term, s_gold,
                        s_honor, s_set_lv, s_set_ruby, s_img, s_image_num, s_class, s_job, s_sex,
                        s_att_type, action_grp, s_att, s_def, s_hp, s_mp, s_cri, s_fatal, s_dodge,
                        s_hit, s_acp, s_counter, s_up_att, s_up_def, s_up_hp, load_txt)
    f.isOne("load_yn", load_yn);
    f.isOne("open_yn", open_yn);
    // Each place in `skills` keeps its column's number, less one, so the order of the array
    // carries meaning and must not be changed by sorting or closing gaps.
    series(f, "s_skill", skills);
}

// The stat indices share one cell, separated by commas, and so go through `commaList` instead of
// the macro.
void SkillSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, s_idx, s_skill, s_skill_lv, s_name, s_content, s_skill_img, s_cate1,
                        s_cate2, s_type, s_first_unit, s_targetnum, s_num, s_dmg, s_fixed_dmg, s_mp,
                        s_stat_per, s_dot, s_dot_per, s_con, s_acp, s_delay, s_learn_lv, s_gold,
                        p_eff)
    wire::commaList(f, "s_stat_idx", s_stat_idx);
    // Must follow the macro, which fills `s_num`; placed earlier, it would limit only the old
    // value. A count of 80 becomes 50 and 12 stays 12. There is no lower bound, so zero and
    // negative counts pass unchanged.
    s_num = std::min(s_num, kMostHits);
}

// Much the same columns as a hero's skill, but without the "s_" prefix, so the two lists cannot be
// shared.
void PetSkillSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, skill_index, skill_level, skill_type, skill_img, skill_name, skill_desc,
                        cate1, cate2, first_unit, targetnum, num, dmg, fixed_dmg, con, acp,
                        stat_per, delay, dot, dot_per)
    wire::commaList(f, "stat_idx", stat_idx);
    // The same cap as for `SkillSpec`, and for the same reason it comes after the macro.
    num = std::min(num, kMostHits);
}

void ItemSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, item_idx, name, item_image, item_price, item_level, item_kind_type,
                        item_put_type, item_type, item_inven_type, item_limit, item_jc,
                        item_content, item_max_num, item_dmg_min_min, item_dmg_min_max,
                        item_dmg_max_min, item_dmg_max_max, item_pdef_min, item_pdef_max,
                        item_hp_min, item_hp_max)
    series(f, "item_class_", classChances);
}

// Each material takes two columns, its id and its number, so `series`, which fills one column for
// each place, does not fit. Places keep their position, and an unused one in the middle remains as
// id 0, so a reader of `materials` must skip it and not stop there.
void ItemDesignSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, d_item_idx, d_m_item_idx, d_class, d_gold)
    for (std::size_t i = 0; i < materials.size(); ++i) {
        f(numbered("d_material", i), materials[i].id);
        // The suffix follows the number: `materials[2]` has its id in "d_material3" and its count
        // in "d_material3_num".
        f(numbered("d_material", i, "_num"), materials[i].num);
    }
}

// Each reward is spread over four columns that share one number, so `rewards[0]` is put together
// from "reward_type1", "reward_drop_item1", "reward_min_cnt1" and "reward_max_cnt1". All four must
// use the same `i`, or the parts of different rewards would mix.
void NineInfoSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, nd_idx, use_ap)
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        f(numbered("reward_type", i), rewards[i].reward_type);
        f(numbered("reward_drop_item", i), rewards[i].reward_drop_item);
        f(numbered("reward_min_cnt", i), rewards[i].reward_min_cnt);
        f(numbered("reward_max_cnt", i), rewards[i].reward_max_cnt);
    }
}

// The pictures come from "m_img_1" onwards, as many as `images` has places.
void ConquerMonsterSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, m_lv, md_gold)
    series(f, "m_img_", images);
}

void ShadowSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, s_img, s_x, s_y, s_x2, s_y2, s_w, s_h, bar_lift)
}

void EvolveSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, s_step, item_idx, num, limit_lv)
}

void EvolveStatSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, s_job, s_step, up_s_att, up_s_def, up_s_hp, up_s_mp, up_s_cri,
                        up_s_fatal, up_s_dodge, up_s_acp, up_s_hit)
}

void EvolvePositionSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, e_att, e_def, e_hp)
}

// `img_num` is capped once the macro has filled it, so 250 pictures become 200, while a smaller
// number stays as it is.
void PetSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, pet_index, img, img_num, pet_name, pet_class, skill1, action_grp, att,
                        att_lv_per, att_up_per, sell_price, fusion_price)
    img_num = std::min(img_num, kMostPetPictures);
}

void PetEnhanceSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, pet_upgrade, pet_class, r_pet_class, chance, price, e_point)
}

void PetEnhanceEffectSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, skill_index, pet_upgrade, effect_type, effect_val)
}

void PetGachaSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, g_index, g_name, g_desc, ten_desc, spend_type, spend_amount, ten_type,
                        ten_amount, use_ticket, sort)
    f.isOne("open_yn", open_yn);
}

void PositionSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, position_stat, position_grade, default_per, level_per, chance)
}

void PositionLevelSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_level, upgrade_gold)
}

void ItemUpgradeSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, u_grade, u_class, u_increase, u_gold)
}

void ItemSpecialSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, special_index, skill_index, skill_lv, effect_type, effect_per,
                        special_desc)
}

void JewelSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, j_idx, j_type, j_stat, j_value, j_per, j_content, j_clear)
}

void DungeonSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, d_idx, d_name, d_ap, d_boss_ap)
}

void TopStatSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, c_stage, use_ap)
}

void NineBossSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, boss_index, lv, boss_name, img, hp)
}

void DailyMissionSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, d_title, d_achieve_cnt, d_reward_type1, d_reward1, d_reward_type2,
                        d_reward2)
}

void HelpSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, contents, cate1, cate2, h_idx)
}

void TipSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, tip_txt)
    f.isOne("open_yn", open_yn);
}

void TutorialPage::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, id, t_type, t_area, t_chapter, t_stage, t_img, t_img_type, t_target,
                        t_text, t_done, t_num, t_term)
    f.isOne("t_com", t_com);
}

void ConquerRewardSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, scr_type, min_rank, max_rank, scr_ruby, scr_text)
}

void ConquerGuildFlagSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, scgf_idx, flag_type, pattern_type, img_name)
}

void ConquerGuildSpec::fields(Fields& f) {
    // Resets the object before the columns are read, so a row that brings only `member_max_cnt` =
    // 40 ends with 50, 40 and 50. `guild_leave_ct` is not named and returns to its own default.
    // The reset is for reading alone: when writing, it would replace the very values that are to
    // be written.
    if (f.isReading()) {
        // The usual rules, for a cell that is missing or no number.
        *this = {.ja_max_guild_cnt = 50, .member_max_cnt = 30, .guild_make_cost = 50};
    }
    BRIMHOLD_EACH_FIELD(f, ja_max_guild_cnt, member_max_cnt, guild_make_cost, guild_leave_ct)
}

void ConquerSetInfoSpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, nation, grid_min, grid_max, s_tp_max_cnt)
}

void ConquerQuarrySpec::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, quarry_lv, make_s_cnt, upg_gold)
}

// The fallback has to come before the macro, which then overwrites it with whatever the row does
// hold. A row with only one of the two bomb columns keeps 0.2 for the other.
void ConquerWallSpec::fields(Fields& f) {
    if (f.isReading()) {
        // Without these columns, each of a wall's twenty bombs takes one part in a hundred.
        constexpr double kPlainBombs = 0.2;
        // Twenty bombs at 0.01 each add up to 0.2. With minimum and maximum equal, there is no
        // spread between them.
        boom_min = boom_max = kPlainBombs;
    }
    BRIMHOLD_EACH_FIELD(f, wall_lv, c_point, boom_min, boom_max, upg_gold, upg_s_cnt)
}

}  // namespace brimhold
