/*
 * Turns the tables into the JSON texts that the client is sent, and works out a version number for
 * them. kSpecs decides which columns go out and in what order; columnsOf finds their places in a
 * table, and rowsText writes the rows by those places. The Action table has a shape of its own and
 * goes through actionsOf. specVersion hashes the sources instead of the finished texts, so it need
 * not build them.
 */
#include "standin/tables/specs.h"

#include <fmt/format.h>

#include "core/crypto.h"
#include "core/fields.h"
#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold::standin {
namespace {

// A column that ends in '$' is text; all others are numbers.
struct Spec {
    std::string_view name;
    // The order here is the order of the values in each row sent. The '$' is a mark for this code
    // and is cut off before the name is looked up or sent.
    std::string_view columns;
};

// Columns that are not listed stay on the server's side: checkTables follows monster1 of
// DungeonSet, for one, but the client does not get it. In a list of several literals, each but the
// last must end in a space to keep the names apart.
constexpr Spec kSpecs[] = {
    {"Unit",
     "s_idx s_name$ s_full_name$ s_desc$ sort open_yn s_open s_term s_gold s_honor s_set_lv "
     "s_set_ruby s_img$ s_image_num s_class s_job s_sex s_att_type s_w_type action_grp s_att s_def "
     "s_hp s_mp s_cri s_fatal s_dodge s_hit s_acp s_counter s_up_att s_up_def s_up_hp s_skill1 "
     "s_skill2 s_skill3 load_yn load_txt$"},
    {"Skill",
     "s_idx s_skill s_skill_lv s_name$ s_content$ s_skill_img s_cate1 s_cate2 s_type s_first_unit "
     "s_targetnum s_num s_dmg s_fixed_dmg s_mp s_stat_idx$ s_stat_per s_dot s_dot_per s_con s_acp "
     "s_delay s_learn_lv s_gold s_eff p_eff"},
    {"Item",
     "item_idx name$ item_image$ item_price item_level item_kind_type item_put_type item_type "
     "item_inven_type item_limit$ item_jc item_content$ item_max_num item_class_1 item_class_2 "
     "item_class_3 item_class_4 item_class_5 item_dmg_min_min item_dmg_min_max item_dmg_max_min "
     "item_dmg_max_max item_pdef_min item_pdef_max item_hp_min item_hp_max"},
    {"ItemUpgrade", "u_grade u_class u_increase u_gold"},
    {"ItemDesign",
     "d_item_idx d_m_item_idx d_material1 d_material2 d_material3 d_material4 d_material5 "
     "d_material6 d_material1_num d_material2_num d_material3_num d_material4_num d_material5_num "
     "d_material6_num d_class d_gold"},
    {"ItemSpecial", "special_index skill_index skill_lv effect_type effect_per special_desc$"},
    {"Jewel", "j_idx j_type j_stat j_value j_per j_content$ j_clear"},
    {"Pet",
     "pet_index img$ img_num pet_name$ pet_type pet_class skill1 action_grp att att_lv_per "
     "att_up_per sell_price fusion_price"},
    {"PetSkill",
     "skill_index skill_level skill_type skill_img skill_name$ skill_desc$ cate1 cate2 first_unit "
     "targetnum num dmg fixed_dmg con acp stat_per stat_idx$ delay att_type dot dot_per"},
    {"PetEnhance", "pet_upgrade pet_class r_pet_class chance price e_point"},
    {"PetEnhanceEffect", "skill_index pet_upgrade effect_type effect_val"},
    {"PetGacha",
     "g_index g_name$ g_desc$ ten_desc$ open_yn spend_type spend_amount ten_type ten_amount "
     "use_ticket sort"},
    {"Position", "position_stat position_grade default_per level_per chance"},
    {"PositionLevel", "p_level upgrade_gold"},
    {"DungeonSet", "d_idx d_name$ d_ap d_boss_ap"},
    {"TopStat", "c_stage use_ap"},
    {"NineInfo",
     "nd_idx use_ap reward_type1 reward_type2 reward_type3 reward_drop_item1 reward_drop_item2 "
     "reward_drop_item3 reward_min_cnt1 reward_min_cnt2 reward_min_cnt3 reward_max_cnt1 "
     "reward_max_cnt2 reward_max_cnt3"},
    {"NineBoss", "boss_index lv boss_name$ img$ hp"},
    {"Help", "contents$ cate1 cate2 h_idx"},
    {"Tip", "tip_txt$ open_yn"},
    {"Tutorial",
     "t_type t_area t_chapter t_stage t_img t_img_type t_target$ t_text$ t_num t_com t_term"},
    {"DailyMission", "d_title$ d_achieve_cnt d_reward_type1 d_reward_type2 d_reward1 d_reward2"},
    {"Shadow", "s_img$ s_x s_y s_x2 s_y2 s_w s_h bar_lift"},
    {"Evolve", "s_step item_idx num limit_lv"},
    {"Evolve_upstat",
     "s_job s_step up_s_att up_s_def up_s_hp up_s_mp up_s_cri up_s_fatal up_s_dodge up_s_acp "
     "up_s_hit"},
    {"Evolve_position", "e_att e_def e_hp"},
    {"ConquerReward", "scr_type min_rank max_rank scr_ruby scr_text$"},
    {"ConquerGuildFlag", "scgf_idx flag_type pattern_type flag_name$ img_name$"},
    {"ConquerGuild", "ja_max_guild_cnt member_max_cnt guild_make_cost guild_leave_ct"},
    {"ConquerSetInfo", "nation$ grid_min grid_max s_tp_max_cnt"},
    {"ConquerQuarry", "quarry_lv make_s_cnt upg_gold"},
    {"ConquerWall", "wall_lv c_point boom_min boom_max upg_gold upg_s_cnt"},
    {"ConquerMonsterDepoly", "m_lv md_gold m_img_1$ m_img_2$ m_img_3$ m_img_4$"},
};

struct Column {
    std::string name;
    // The column's place in the table, not in the spec; the two orders may differ.
    std::size_t position = 0;
    bool isText = false;
};

// Finds each position once for the table, so that rowsText can reach the cells without a search by
// name in every row.
std::vector<Column> columnsOf(const Spec& spec, const Table& table) {
    std::vector<Column> columns;
    for (std::string name : split(spec.columns, " ")) {
        const bool isText = name.ends_with('$');
        if (isText) {
            name.pop_back();
        }
        columns.push_back({name, table.column(name), isText});
    }
    return columns;
}

// Written straight to text: this is most of the time that a first login takes.
std::string rowsText(const Table& table, const std::vector<Column>& columns, Language language) {
    std::string text = "[";
    for (const Row& row : table) {
        // The text is one character long only before the first row, so every later row gets a
        // comma in front. Two rows of two columns give [[1,2],[3,4]], and a table without rows
        // gives [].
        text += text.size() == 1 ? "[" : ",[";
        for (const Column& column : columns) {
            const Cell& cell = row.cell(column.position);
            if (column.isText) {
                // dump adds the quotes and escapes what JSON does not allow inside them.
                text += Json(cell.text(language)).dump();
            } else if (!cell.texts.empty()) {
                // checkTables depends on this failure to find texts in columns of numbers.
                row.fail(fmt::format("{} must be a number", column.name));
            } else if (const int whole = toInt(cell.number); whole == cell.number) {
                text += fmt::format_int(whole).c_str();
            } else {
                text += numberText(cell.number);
            }
            text += ',';
        }
        // Each value left a comma behind it, and the last one becomes the closing bracket. This
        // needs at least one column in the spec, or the row's opening bracket would be
        // overwritten.
        text.back() = ']';
    }
    return text + "]";
}

// Groups the rows in two steps, by action_grp and then by action, so that a frame record is found
// by name and not by its position as in the other tables.
Json actionsOf(const Table& table) {
    Json groups = Json::object();
    for (const Row& row : table) {
        Json action =
            row.record({"startFrame", "endFrame", "speedFrame", "endImgFrame", "fcFrame"});
        // A speedFrame that is a text holds several numbers and is sent as a list; a single number
        // stays as it is.
        if (action["speedFrame"].isText()) {
            action.set("speedFrame", toJson(splitInts(row.text("speedFrame"))));
        }
        groups.edit(row.text("action_grp")).set(row.text("action"), std::move(action));
    }
    return groups;
}

}  // namespace

// Each member is itself a text that holds JSON, hence the dump() calls. Names and rows are built
// from the same columns, so the third name in fieldSpecUnit belongs to the third value of each row
// in dataSpecUnit.
Json specTexts(const Tables& tables, Language language) {
    Json texts = Json::object({{"dataSpecAction", actionsOf(tables["Action"]).dump()}});
    for (const Spec& spec : kSpecs) {
        const Table& table = tables[spec.name];
        const std::vector<Column> columns = columnsOf(spec, table);
        Json names = Json::list();
        for (const Column& column : columns) {
            names.push(column.name);
        }
        texts.set(fmt::format("fieldSpec{}", spec.name), names.dump());
        texts.set(fmt::format("dataSpec{}", spec.name), rowsText(table, columns, language));
    }
    return texts;
}

int specVersion(const Tables& tables, Language language) {
    // The language must be part of the hash, because the same files give different texts in each
    // language.
    std::string sources(nationOf(language));
    for (const Spec& spec : kSpecs) {
        // Adding, removing or moving a column changes the texts while the files stay the same, so
        // the lists count too.
        sources += spec.columns;
    }
    for (const auto& folder : {tables.folder(), tables.folder() / "../figures"}) {
        // The files are joined in the order in which files::list gives them, so the version
        // depends on that order as well as on their contents.
        for (const std::string& name : files::list(folder)) {
            if (name.ends_with(".tsv")) {
                // A file that cannot be read counts as empty and does not stop the work.
                sources += files::read(folder / name).value_or("");
            }
        }
    }
    // Seven hexadecimal digits reach at most 268435455, which fits a 32-bit int even after adding
    // 1. Eight could pass 2147483647, and std::stoi would throw.
    constexpr int kDigits = 7;
    constexpr int kHexadecimal = 16;
    // The 1 keeps the result above 0 even when the digest starts with seven zeros.
    return 1 + std::stoi(sha1Hex(sources).substr(0, kDigits), nullptr, kHexadecimal);
}

}  // namespace brimhold::standin
