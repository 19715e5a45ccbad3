/*
 * Builds the replies that the tests feed to the client. Fixed JSON templates give complete
 * records, over which the caller's changes are merged; the login data puts a hero, formations and
 * progress together, and its larger variant adds a column text and a row text for each game data
 * table. Numbers appear both as numbers and as strings, so reading these replies also exercises
 * the conversion. The tests work out their expected values from the figures here, so changing one
 * shifts results elsewhere.
 */
#include "tests/data/sample_account.h"

#include "data/specs/spec_names.h"

namespace brimhold::sample {
namespace {

void addUnitSpecs(Json& reply) {
    setSpec(reply, "Unit",
            R"(["s_idx","s_name","s_job","s_image_num","s_att","s_def","s_hp","s_mp","s_cri",
                "s_hit","s_acp","s_counter","s_up_att","s_up_def","s_up_hp",
                "s_skill1","s_skill2"])",
            R"([[1,"Mira",1,12,100,1000,500,80,40,90,30,9,10,100,50,101,102]])");
    // The second row writes its numbers as strings, and s_stat_idx comes as a list in text, as a
    // single number and as 0.
    setSpec(reply, "Skill", R"(["s_skill","s_skill_lv","s_delay","s_con","s_acp","s_stat_idx"])",
            R"([[101,1,300,60,20,"1,13"],["101","2","280",60,20,2],[102,1,500,0,0,0]])");
    // A buff is default_per + p_level * level_per: stat 1 at level 1 gives 0.25 + 0.25 = 0.5, and
    // stat 8 at level 2 gives 10 + 2 * 5 = 20.
    setSpec(reply, "Position", R"(["position_stat","position_grade","default_per","level_per"])",
            "[[1,1,0.25,0.25],[2,1,0.1,0],[3,1,0.25,0],[6,1,2,0.5],[8,1,10,5]]");
    // Level 3 occurs twice, and the look-up is expected to give the later 250.
    setSpec(reply, "PositionLevel", R"(["p_level","upgrade_gold"])", "[[3,100],[3,250]]");
    setSpec(reply, "Evolve_upstat", R"(["s_job","s_step","up_s_att","up_s_hp"])", "[[1,2,20,300]]");
    // The rows carry no step; their place is the step, so step 2 takes e_def 5, which counts as
    // 0.05.
    setSpec(reply, "Evolve_position", R"(["e_att","e_def","e_hp"])", "[[0,1,0],[0,5,0]]");
    reply.set("dataSpecAction", R"({
        "1": {"attack": {"startFrame":2,"endFrame":3,"speedFrame":[0,80,120],"fcFrame":3}},
        "6": {"attack": {"speedFrame":"90","endImgFrame":1,"fcFrame":"4,7"}}})");
}

void addItemSpecs(Json& reply) {
    setSpec(reply, "Item",
            R"(["item_idx","name","item_type","item_inven_type","item_jc","item_max_num"])",
            R"([[1,"Smith's \"best\"",1,1,0,1],[2,"Mail",1,1,0,1],[3,"Garnet",2,2,1,1],
                [4,"Opal",2,2,2,1],[5,"Ore",4,3,0,10],[660,"Blade",1,1,0,1],[702,"Cap",1,1,0,1]])");
    setSpec(reply, "ItemUpgrade", R"(["u_grade","u_class","u_increase"])",
            "[[0,1,100],[1,1,110],[1,2,130]]");
    // Two rows share index 70 and differ in the amount, 3 or 4, which tells a look-up of the first
    // match from one of the last.
    setSpec(reply, "ItemDesign", R"(["d_item_idx","d_m_item_idx","d_material2","d_material2_num"])",
            R"([["70",1,5,3],["70",2,5,4]])");
    setSpec(reply, "Jewel", R"(["j_idx","j_stat","j_value","j_per"])", "[[1,1,20,99],[2,9,99,2]]");
}

void addGuidanceSpecs(Json& reply) {
    setSpec(reply, "Help", R"(["contents","h_idx"])", R"([["one@@two",4]])");
    setSpec(reply, "Tutorial", R"(["t_num","t_com"])",
            R"([["9","1"],[14,1],[15,1],[2,0],[3,0],[31,0],[32,0]])");
}

}  // namespace

Json json(std::string_view text) {
    return Json::parse(text).value();
}

// The template is parsed once and copied for each call, so changes do not carry over to later
// heroes. They are merged last and may override even unit_idx.
Json hero(int unit_idx, std::string_view changes) {
    static const Json kHero = json(R"({
        "u_idx":1,"u_exp":0,"u_nextexp":100,"u_lev":"9","u_skill1":101,"u_skill1_lv":1,
        "u_skill2":0,"u_skill2_lv":0,"u_skill3":102,"u_skill3_lv":1,"isbattle":0,"s_num":0,
        "s_job":1,"s_img":"mira","s_image_num":12,"s_name":"Mira","s_att":101,"s_def":1000,
        "s_hp":500,"s_mp":80,"s_cri":40,"s_fatal":0,"s_dodge":0,"s_acp":30,"s_counter":0,
        "isinquiry":0,"inquiry_finish":0,"s_class":1,"s_hit":90,"skill_lv_max":5,"action_grp":1,
        "s_att_type":1,"s_up_att":10,"s_up_def":100,"s_up_hp":50,"s_sex":2})");
    return Json(kHero).set("unit_idx", unit_idx).merge(json(changes));
}

Json pet(int up_index, std::string_view changes) {
    static const Json kPet = json(R"({
        "pet_index":1,"pet_exp":0,"pet_lv":1,"e_point":0,"upgrade":0,"is_arena":0,"user_index":7,
        "pet_class":1,"max_exp":50})");
    return Json(kPet).set("up_index", up_index).merge(json(changes));
}

Json item(int idx, int id, std::string_view changes) {
    static const Json kItem = json(R"({
        "unit_index":0,"class":1,"mindmg":0,"maxdmg":0,"def":0,"cri":0,"fatal":0,"dodge":0,"acp":0,
        "att":0,"odef":0,"hp":0,"mp":0,"hit":0,"upgrade":0,"update_date":1700000000,"item_num":1,
        "j_item_index":0,"j_limit":"","j_list":"","d_mindmg":0,"d_maxdmg":0,"d_def":0,"special":0,
        "i_hp":0})");
    return Json(kItem).set("idx", idx).set("id", id).merge(json(changes));
}

// The slots of the first formation come out of order, and the second formation is a list instead
// of an object; the reader has to accept both.
Json loginData() {
    Json reply = json(R"({
        "personal": {"p_idx":7,"p_username":"Ada","p_gold":500,"p_ruby":"100","p_inventory":2,
                     "p_ap_point":5,"p_bp_point":4,"p_f_point":0,"p_s_point":0,"p_b_point":0,
                     "p_tutorial":14,"p_scenario":2,"p_info":"31,33","chkDaily":true,"later":1},
        "my_position": {
            "is_arena":2,"is_free":true,"lock_ruby":5,"max_cnt":3,
            "extend_cost":[{"spend_type":1,"spec_amount":900},{"spend_type":2,"spec_amount":300}],
            "position": {
                "1": {"2":{"position_stat":2,"position_grade":1,"p_level":1},
                      "1":{"position_stat":1,"position_grade":1,"p_level":1},
                      "4":{"position_stat":6,"position_grade":1,"p_level":1},
                      "3":{"position_stat":3,"position_grade":1,"p_level":1}},
                "2": [{"position_stat":8,"position_grade":1,"p_level":2}]}},
        "caltime": {"now":900,"limit":5000},
        "myDungeon": [{"m_dungeon":1,"m_is_clear":"10"},{"m_dungeon":2,"m_is_clear":3}],
        "openChapter": [{"o_chapter":1,"isopen":0},{"o_chapter":2,"isopen":"1"}]})");
    return reply.set("unit", Json::list({hero(1)}));
}

Json loginDataWithSpecs() {
    Json reply = loginData();
    reply.set("doSaveSpec", true).set("ver", json(R"({"s_data_version":42})"));
    // The known tables first get empty columns and rows. The filled ones must follow, or this loop
    // would wipe them.
    for (const std::string_view table : kSpecNames) {
        setSpec(reply, table, "[]", "[]");
    }
    addUnitSpecs(reply);
    addItemSpecs(reply);
    addGuidanceSpecs(reply);
    return reply;
}

// A second call for a table replaces its columns and rows, which is how tests put in a table of
// their own.
void setSpec(Json& loginData, std::string_view table, std::string_view columns,
             std::string_view rows) {
    loginData.set(fieldFileOf(table), columns).set(dataFileOf(table), rows);
}

}  // namespace brimhold::sample
