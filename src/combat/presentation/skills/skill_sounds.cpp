/*
 * Finds the sound key for a skill number and plays it on the stage. Two tables are searched in
 * turn: first the stage's own rows, or the game's where its looks name none, and then the rows
 * shared by all presentations.
 */
#include "combat/presentation/presentation.h"
#include "combat/presentation/skills/skill_looks.h"

namespace brimhold::combat {
namespace {

// What every presentation plays.
constexpr SoundRow kCommonSounds[] = {
    {"vek_protect", {1, 28}},
    {"vek_break", {2, 6, 108, 114}},
    {"Mira_icefog", {3, 112}},
    {"Mira_magicarrow", {4}},
    {"Torvel_Poisoning", {5, 47, 101, 109, 124, 1006}},
    {"Odan_pray", {7}},
    {"Odan_recovery", {8}},
    {"Garrik_shield", {9, 115, 126}},
    {"Garrik_faint", {10, 104, 107, 125, 1005}},
    {"Velmar_magicsquare", {11, 119, 1008, 1011}},
    {"Velmar_lightning", {12, 35, 129}},
    {"Ardo_attack", {13}},
    {"Ardo_penetration", {14, 106, 123}},
    {"Esker_protectwind", {15}},
    {"Esker_Energywind", {16, 29, 30, 38, 46}},
    {"When_counterattack", {17}},
    {"When_hit", {18, 113}},
    {"Hand_firebomb", {19, 39, 42, 122}},
    {"Hadrin_sleet2", {20, 127, 1007}},
    {"Brannoc_Trap", {21}},
    {"Brannoc_speed", {22, 102, 105, 117, 128, 1004}},
    {"Corvin_windbattle", {23, 26, 111, 116, 118, 121, 1001}},
    {"Corvin_magicsquare", {24, 110, 120}},
    {"All_firing", {25, 31, 103}},
    {"Rockslide", {27}},
    {"Mana_evaporation", {34}},
    {"Slience", {36}},
    {"Blow", {41}},
    {"Curse", {43}},
    {"Speed_wind", {44}},
    {"Knight_anger", {45}},
    {"wb_immune", {203}},
};

// A stage that sets its own sounds replaces this whole table, even with an empty one. Skill 33
// then has no sound unless the stage lists it, as the common rows lack it.
constexpr SoundRow kGameSounds[] = {
    {"berserk", {32}},
    {"Odan_recovery", {33, 48, 1002}},
    {"Curse", {37}},
    {"crystalarmour", {49}},
    {"shieldblock", {50}},
    {"sileceswamp", {51}},
    {"eyeoftyphoon", {52}},
    {"efforts", {53}},
    {"mansblast", {54}},
    {"target", {55}},
    {"transcend", {56}},
    {"bighit", {57, 63, 64}},
    {"doubleattack", {58, 65}},
    {"darklight", {59}},
    {"ignorerecovery", {60}},
    {"hollylight", {61}},
    {"backflow", {62}},
    {"Speed_wind", {66}},
    {"Knight_anger", {67}},
    {"golem_mudwave", {133}},
    {"golem_thunderbolt", {134}},
    {"golem_evilspirit", {135}},
    {"golem_blast", {136}},
    {"Odan_pray", {1003}},
    {"Mana_evaporation", {1009}},
    {"Hand_firebomb", {1010}},
};

}  // namespace

std::string_view soundOfSkill(int s_skill, const SkillLooks& looks) {
    // The own row is tried first, so a stage can also override a common sound, such as that of
    // skill 7.
    const SoundRow* own = rowFor(looks.sounds.value_or(kGameSounds), s_skill);
    // By default skill 133 is found among the game's rows, skill 7 only here, and skill 40 in
    // neither, which gives the empty key.
    const SoundRow* row = own ? own : rowFor(kCommonSounds, s_skill);
    return row ? row->key : "";
}

void playSkillSound(SkillStage& stage, int s_skill) {
    stage.ePlay(soundOfSkill(s_skill, stage.looks()));
}

}  // namespace brimhold::combat
