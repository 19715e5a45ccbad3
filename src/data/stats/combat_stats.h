// The numbers that a unit fights with, and how equipment, evolution and formation make them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/player/formations.h"
#include "data/player/item.h"
#include "data/specs/item_specs.h"
#include "data/stats/skills.h"

namespace brimhold {

struct StatPool {
    double current = 0;
    double maximum = 0;

    bool operator==(const StatPool&) const = default;
};

struct ActionPace {
    double gauge = 0;
    double speed = 0;

    bool operator==(const ActionPace&) const = default;
};

struct CombatStats {
    Id unit_idx = 0;  // 0 for a monster or a castle defender.
    int u_idx = 0;    // The hero kind.
    int s_num = 0;    // The slot, from 1.
    int u_lev = 0;
    std::string s_name;
    Sex s_sex = Sex::None;
    Job s_job = Job::None;
    int s_class = 0;
    std::string s_img;
    int s_image_num = 0;
    int action_grp = 0;
    int s_att_type = 0;

    double s_att_min = 0;
    double s_att_max = 0;
    double s_def = 0;
    StatPool s_hp;
    StatPool s_mp;
    ActionPace s_acp;  // Both hold the speed until the battle sets the gauge.
    double s_cri = 0;
    double s_fatal = 0;  // Extra damage of a critical hit, per mille.
    double s_dodge = 0;
    double s_hit = 0;
    double s_counter = 0;   // Percent chance to answer a hit.
    double r_acp = 0;       // Percent chance to empty the target's gauge.
    double s_faint = 0;     // Percent chance to stun.
    double hp_suction = 0;  // Percent of the damage that heals the attacker.
    double dis_dmg = 0;     // Chance to pierce defence, in tenths.
    double t_hp = 0;        // Regained at each regeneration, as is t_mp.
    double t_mp = 0;

    std::vector<int> special;  // The special_index of each worn item that has one.
    // A hero has three slots, of which the empty ones are null; an enemy has no empty ones.
    SkillList skillU;
};

// What worn items and their jewels add up to.
struct EquipmentTotals {
    double mindmg = 0;
    double maxdmg = 0;
    double att = 0;
    double odef = 0;
    double hp = 0;
    double mp = 0;
    double cri = 0;
    double fatal = 0;
    double dodge = 0;
    double hit = 0;
    double acp = 0;
    double r_acp = 0;
    double t_hp = 0;
    double t_mp = 0;
    double s_counter = 0;
    double hp_suction = 0;
    double s_faint = 0;
    double dis_dmg = 0;
    std::vector<int> special;

    void addItem(const Item& item, const Specs& specs);
    // Adds the jewel with that j_idx, if the game data has it.
    void addJewel(int j_idx, const Specs& specs);
};

// Everything that raises a hero's own values.
struct StatBonuses {
    EquipmentTotals equipment;
    EvolveStatSpec evolution;
    SlotBuff slot;
    EvolvePositionSpec partyEvolution;  // Strengthens a slot buff of attack, defence or HP.
};

// A hero's numbers with all bonuses. The caller adds the slot number and the skills.
CombatStats buildCombatStats(const Hero& hero, const StatBonuses& bonuses);

// Gives a hero the name, looks and values of its kind, grown to the hero's level.
void growFromSpec(Hero& hero, const UnitSpec& kind);

// One pose of a figure, which has to be on the device before the battle.
struct UnitImage {
    std::string filename;
    std::string ifolder;

    void fields(Fields& f);
};

// A monster or boss as a battle's start record describes it. MonsterSkills makes its `skillU`.
struct Monster : CombatStats {
    std::vector<SkillLevel> skillArr;
    int c_round = 1;
    double drop_gold = 0;
    std::vector<Item> drops;

    void fields(Fields& f);
};

}  // namespace brimhold
