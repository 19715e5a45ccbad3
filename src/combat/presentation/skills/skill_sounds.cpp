#include "combat/presentation/presentation.h"
#include "combat/presentation/skills/skill_looks.h"

namespace brimhold::combat {
namespace {

constexpr SoundRow kSounds[] = {
    {"vek_protect", {1, 28}},
    {"vek_break", {2, 6, 108, 114}},
    {"Mira_icefog", {3, 112}},
    {"Mira_magicarrow", {4}},
    {"Torvel_Poisoning", {5, 47, 101, 109, 124, 1006}},
    {"Odan_pray", {7, 1003}},
    {"Odan_recovery", {8, 33, 48, 1002}},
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
    {"Hand_firebomb", {19, 39, 42, 122, 1010}},
    {"Hadrin_sleet2", {20, 127, 1007}},
    {"Brannoc_Trap", {21}},
    {"Brannoc_speed", {22, 102, 105, 117, 128, 1004}},
    {"Corvin_windbattle", {23, 26, 111, 116, 118, 121, 1001}},
    {"Corvin_magicsquare", {24, 110, 120}},
    {"All_firing", {25, 31, 103}},
    {"Rockslide", {27}},
    {"berserk", {32}},
    {"Mana_evaporation", {34, 1009}},
    {"Slience", {36}},
    {"Blow", {41}},
    {"Curse", {37, 43}},
    {"Speed_wind", {44, 66}},
    {"Knight_anger", {45, 67}},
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
    {"golem_mudwave", {133}},
    {"golem_thunderbolt", {134}},
    {"golem_evilspirit", {135}},
    {"golem_blast", {136}},
    {"wb_immune", {203}},
};

}  // namespace

std::string_view soundOfSkill(int s_skill, const SkillLooks& looks) {
    const SoundRow* own = rowFor(looks.sounds, s_skill);
    const SoundRow* row = own ? own : rowFor(kSounds, s_skill);
    return row ? row->key : "";
}

void playSkillSound(SkillStage& stage, int s_skill) {
    stage.ePlay(soundOfSkill(s_skill, stage.looks()));
}

}  // namespace brimhold::combat
