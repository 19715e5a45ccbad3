/*
 * Turns effect keys and Bgm values into resource names without a suffix. An effect key is looked
 * up first among the plain effects, then among the voices and last cries, and finally among the
 * renamed ones; the first table that holds it decides the folder. isCry reads the voice table as
 * well, so a voice added there changes both answers. The tables are constant and no state is kept
 * between calls.
 */
#include "shell/sound/sound_files.h"

#include <algorithm>

namespace brimhold {
namespace {

// Effects whose file is named after the key.
constexpr std::string_view kEffects[] = {
    // The interface.
    "Gacha_1", "Gacha_2", "Building_open", "Enhance", "Enhance_fail", "Enhance_success",
    "Chapter_open", "Purchase_menu", "World_boss_open", "Hero_skilllist", "Dungeon_open", "Menu",
    "Menu_o", "Menu_x", "Dungeon", "Equip", "Building", "Sale", "Clear", "Close", "Tap", "Popup",
    "Reward", "Coin", "AP_BP", "Arena_Appear", "Arena_Open", "Arena_vs", "Chacrater_move", "Error",
    // The forge.
    "Made_gage_up", "Made_metal_hit", "Made_option", "Forge_Bad", "Forge_Good", "Forge_Soso",
    "Forge_Verygood",
    // Pets.
    "compose", "summons", "golem_mudwave", "golem_thunderbolt", "golem_evilspirit", "golem_blast",
    // Bosses.
    "Boss_apperance1", "Boss_apperance2", "Boss_warning", "Boss_disappear", "Boss_bomb_1",
    "Boss_bomb_2", "Boss_bomb_3", "wb_meteo1", "wb_meteo2", "wb_breath", "wb_immune", "wb_attack",
    "wb_idle", "wb_roar",
    // Skills and blows.
    "Hadrin_sleet1", "Hadrin_sleet2", "All_firing", "Rockslide", "Dodge", "Pre_magic", "Skill",
    "Mira_icefog", "Mira_magicarrow", "Torvel_focus", "Odan_pray", "Odan_recovery", "Garrik_shield",
    "Garrik_faint", "Velmar_magicsquare", "Velmar_lightning", "Ardo_attack", "Ardo_penetration",
    "Esker_protectwind", "When_counterattack", "When_hit", "Hand_firebomb", "Brannoc_speed",
    "Corvin_windbattle", "Corvin_magicsquare", "Blow", "Curse", "Father_protection", "Knight_anger",
    "Mana_evaporation", "Slience", "Speed_wind", "berserk", "berserk_2", "crystalarmour",
    "shieldblock", "sileceswamp", "sileceswamp_2", "eyeoftyphoon", "efforts", "mansblast", "target",
    "transcend", "bighit", "bighit_2", "doubleattack", "darklight", "darklight_2", "ignorerecovery",
    "hollylight", "backflow", "backflow_2", "shieldblock_edit",
    // The treasure box.
    "tb_appear", "tb_choice", "tb_drop", "tb_item", "tb_move"};

// The same, in the folder of the voices.
constexpr std::string_view kVoices[] = {
    "Female_magician_punishment1", "Female_magician_punishment2", "Female_magician_punishment3",
    "Female_thief_punishment1",    "Female_thief_punishment2",    "Female_thief_punishment3",
    "Male_warrior_punishment1",    "Male_warrior_punishment2",    "Male_warrior_punishment3",
    "Male_clergy_punishment1",     "Male_clergy_punishment2",     "Male_clergy_punishment3",
    "Male_warrior_Damage1",        "Male_warrior_Damage2",        "Male_warrior_Damage3",
    "Male_Clergy_Damage1",         "Male_Clergy_Damage2",         "Male_Clergy_Damage3",
    "Female_thief_damage1",        "Female_thief_damage2",        "Female_thief_damage3",
    "Female_magician_damage1",     "Female_magician_damage2",     "Female_magician_damage3",
    "Monster_male_punishment1",    "Monster_male_punishment2",    "Monster_male_punishment3",
    "Monster_male_damage1",        "Monster_male_damage2",        "Monster_male_damage3",
    "Monster_female_punishment1",  "Monster_female_punishment2",  "Monster_female_punishment3",
    "Monster_female_damage1",      "Monster_female_damage2",      "Monster_female_damage3"};

// Each tells of a death, so none is held back while another is heard.
constexpr std::string_view kLastCries[] = {"Male_warrior_Death",    "Male_Clergy_Death",
                                           "Female_magician_death", "Female_thief_death",
                                           "Monster_male_death",    "Monster_female_death"};

// One key whose file name cannot be built from it. Unlike the entries of the lists above, the file
// already contains its folder, since effectFile returns it untouched.
struct RenamedEffect {
    std::string_view key;
    std::string_view file;
};

// Some pairs differ only in a capital, as select and Select do, which matters wherever file names
// are case-sensitive. A key that also stood in one of the lists above would never reach this
// table.
constexpr RenamedEffect kRenamedEffects[] = {
    {"Hero_Levelup", "sound/Hero_levelup"},
    {"Special_attack", "sound/Special_Attack"},
    {"w1", "sound/Attack_sword"},
    {"w2", "sound/Attack_stick"},
    {"w3", "sound/Attack_dagger"},
    {"w4", "sound/Attack"},
    {"w5", "sound/Attack_gun"},
    {"w6", "sound/Attack_arrow"},
    {"select", "sound/Select"},
    {"cri", "sound/Critical"},
    {"vek_protect", "sound/Vek_protect"},
    {"vek_break", "sound/Vek_break"},
    {"Torvel_Poisoning", "sound/Torvel_posoning"},
    {"Esker_Energywind", "sound/Esker_energywind"},
    {"Brannoc_Trap", "sound/Brannoc_trap"},
};

}  // namespace

// The order of the lookups is their precedence. "Tap" gives "sound/Tap", "Male_warrior_Death"
// gives "sound/Voice/Male_warrior_Death", "w1" gives "sound/Attack_sword", and "tap" gives
// nothing.
std::optional<std::string> effectFile(std::string_view key) {
    // Counting is enough, because the path is built from the key itself. A key listed twice would
    // do no harm.
    if (std::ranges::count(kEffects, key) > 0) {
        return "sound/" + std::string(key);
    }
    // The last cries share the folder of the voices, although isCry keeps the two apart.
    if (std::ranges::count(kVoices, key) + std::ranges::count(kLastCries, key) > 0) {
        return "sound/Voice/" + std::string(key);
    }
    // The projection compares the key member alone, so the search yields the whole pair and the
    // file can be read from it.
    const auto renamed = std::ranges::find(kRenamedEffects, key, &RenamedEffect::key);
    if (renamed != std::end(kRenamedEffects)) {
        return std::string(renamed->file);
    }
    return std::nullopt;
}

// "wb_roar" is named by hand because it stands among the plain effects; moving it to kVoices would
// also change its path. The last cries answer false, which lets them sound over one another.
bool isCry(std::string_view key) {
    return key == "wb_roar" || std::ranges::count(kVoices, key) > 0;
}

std::string musicFile(Bgm music) {
    // In the order of the enumeration.
    constexpr std::string_view kTracks[] = {"Varn_main_BG_amb",
                                            "Varn_Dungeon_basement",
                                            "Varn_Battle",
                                            "Varn_Boss_battle",
                                            "Varn_Forge_amb",
                                            "Varn_intro",
                                            "Win",
                                            "Lose"};
    // The enumerator's number is the index, so a change to the order of Bgm needs the same change
    // in kTracks. NormalBattle is 2 and gives "sound/bg_amp/Varn_Battle". The number is used as it
    // stands, so music must be one of the declared enumerators.
    return "sound/bg_amp/" + std::string(kTracks[static_cast<int>(music)]);
}

}  // namespace brimhold
