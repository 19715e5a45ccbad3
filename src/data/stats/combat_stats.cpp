/*
 * Turns a hero and its bonuses into the numbers it fights with, and reads the ready-made numbers
 * of a monster from its record. EquipmentTotals has to be filled by addItem and addJewel first.
 * buildCombatStats then works in a fixed order: equipment, evolution, slot buff, so that the
 * buff's percentage also covers the flat gains before it. growFromSpec comes earlier still, for a
 * hero whose own values must be worked out from its kind and level. A Monster takes none of these
 * steps.
 */
#include "data/stats/combat_stats.h"

#include <cmath>

#include "data/specs/specs.h"
#include "data/wire.h"

// The order of the arithmetic matters throughout: another one rounds some values differently.

namespace brimhold {
namespace {

// The lowest damage of a hero without a weapon, as a share of its attack.
constexpr double kUnarmedMinimum = 0.8;
// Makes a share of a percentage, so that a party bonus of 5 adds 0.05 to a slot buff's strength.
constexpr double kPercent = 0.01;

// Pairs a jewel's stat with the spec field to read and the total to raise, which lets addJewel
// handle them all in one loop.
struct JewelEffect {
    JewelStat stat;
    double JewelSpec::*amount;
    double EquipmentTotals::*total;
};

// A stat without a row here adds nothing. Five rows read j_per instead of j_value, so a new row
// has to name the right one.
constexpr JewelEffect kJewelEffects[] = {
    {JewelStat::Attack, &JewelSpec::j_value, &EquipmentTotals::att},
    {JewelStat::Defence, &JewelSpec::j_value, &EquipmentTotals::odef},
    {JewelStat::Hp, &JewelSpec::j_value, &EquipmentTotals::hp},
    {JewelStat::Mp, &JewelSpec::j_value, &EquipmentTotals::mp},
    {JewelStat::Critical, &JewelSpec::j_value, &EquipmentTotals::cri},
    {JewelStat::CriticalDamage, &JewelSpec::j_value, &EquipmentTotals::fatal},
    {JewelStat::Dodge, &JewelSpec::j_value, &EquipmentTotals::dodge},
    {JewelStat::Speed, &JewelSpec::j_value, &EquipmentTotals::acp},
    {JewelStat::GaugeReset, &JewelSpec::j_per, &EquipmentTotals::r_acp},
    {JewelStat::MpRegeneration, &JewelSpec::j_value, &EquipmentTotals::t_mp},
    {JewelStat::HpRegeneration, &JewelSpec::j_value, &EquipmentTotals::t_hp},
    {JewelStat::Counter, &JewelSpec::j_per, &EquipmentTotals::s_counter},
    {JewelStat::LifeSteal, &JewelSpec::j_per, &EquipmentTotals::hp_suction},
    {JewelStat::Stun, &JewelSpec::j_per, &EquipmentTotals::s_faint},
    {JewelStat::Accuracy, &JewelSpec::j_value, &EquipmentTotals::hit},
    {JewelStat::DefencePiercing, &JewelSpec::j_per, &EquipmentTotals::dis_dmg},
};

template <typename Pair>
Pair both(double value) {
    // Gives a full pool, or a gauge that holds the speed for now.
    return {value, value};
}

// The initializers have to keep the order in which CombatStats declares its fields. s_num is left
// out and stays 0.
CombatStats identityOf(const Hero& hero) {
    return {.unit_idx = hero.unit_idx,
            .u_idx = hero.u_idx,
            .u_lev = hero.u_lev,
            .s_name = hero.s_name,
            .s_sex = hero.s_sex,
            .s_job = hero.s_job,
            .s_class = hero.s_class,
            .s_img = hero.s_img,
            .s_image_num = hero.s_image_num,
            .action_grp = hero.action_grp,
            .s_att_type = hero.s_att_type};
}

// A minimum damage above 0 is what marks a weapon as worn. With s_att 100, mindmg 10, maxdmg 20
// and att 5 the range is 115 to 125. Without a weapon, s_att 101 and att 5 give floor(80.8) + 5 =
// 85 up to 106, and maxdmg is ignored.
CombatStats equipped(const Hero& hero, const EquipmentTotals& worn) {
    CombatStats stats = identityOf(hero);
    if (worn.mindmg > 0) {
        stats.s_att_min = hero.s_att + worn.mindmg + worn.att;
        stats.s_att_max = hero.s_att + worn.maxdmg + worn.att;
    } else {
        // Only the hero's share is rounded down; the attack of the equipment is added whole.
        stats.s_att_min = std::floor(hero.s_att * kUnarmedMinimum) + worn.att;
        stats.s_att_max = hero.s_att + worn.att;
    }
    stats.s_def = hero.s_def + worn.odef;
    stats.s_hp = both<StatPool>(hero.s_hp + worn.hp);
    stats.s_mp = both<StatPool>(hero.s_mp + worn.mp);
    stats.s_acp = both<ActionPace>(hero.s_acp + worn.acp);
    stats.s_cri = hero.s_cri + worn.cri;
    stats.s_fatal = hero.s_fatal + worn.fatal;
    stats.s_dodge = hero.s_dodge + worn.dodge;
    stats.s_hit = hero.s_hit + worn.hit;
    stats.s_counter = hero.s_counter + worn.s_counter;
    // From here on the values come from equipment alone, with nothing of the hero's added.
    stats.r_acp = worn.r_acp;
    stats.s_faint = worn.s_faint;
    stats.hp_suction = worn.hp_suction;
    stats.dis_dmg = worn.dis_dmg;
    stats.t_hp = worn.t_hp;
    stats.t_mp = worn.t_mp;
    stats.special = worn.special;
    return stats;
}

// Raises both ends of the attack by the same amount, which keeps their distance. Pools are rebuilt
// from their maximum, so that they stay full.
void addEvolution(CombatStats& stats, const EvolveStatSpec& bonus) {
    stats.s_att_min += bonus.up_s_att;
    stats.s_att_max += bonus.up_s_att;
    stats.s_def += bonus.up_s_def;
    stats.s_hp = both<StatPool>(stats.s_hp.maximum + bonus.up_s_hp);
    stats.s_mp = both<StatPool>(stats.s_mp.maximum + bonus.up_s_mp);
    stats.s_acp = both<ActionPace>(stats.s_acp.speed + bonus.up_s_acp);
    stats.s_cri += bonus.up_s_cri;
    stats.s_fatal += bonus.up_s_fatal;
    stats.s_dodge += bonus.up_s_dodge;
    stats.s_hit += bonus.up_s_hit;
}

// Expects equipment and evolution to be in the stats already. With strength 0.1 and e_att 5, an
// attack of 101 gains ceil(101 * 0.15) = 16. The two ends of the attack are rounded separately.
void addSlotBuff(CombatStats& stats, const SlotBuff& slot, const EvolvePositionSpec& party) {
    const double strength = slot.strength();
    // The strength is a share already, while extraPercent is a percentage and has to be scaled
    // before the two are added.
    const auto gain = [strength](double value, double extraPercent = 0) {
        return value * (strength + extraPercent * kPercent);
    };
    switch (slot.position_stat) {
        case SlotStat::Attack:
            stats.s_att_min += std::ceil(gain(stats.s_att_min, party.e_att));
            stats.s_att_max += std::ceil(gain(stats.s_att_max, party.e_att));
            break;
        case SlotStat::Defence:
            stats.s_def += std::ceil(gain(stats.s_def, party.e_def));
            break;
        case SlotStat::Hp:
            // HP, MP and speed round the whole sum up, not just the gain as attack and defence do.
            // The two differ for fractions: 100.5 with a tenth more becomes ceil(110.55) = 111,
            // not 100.5 + 11.
            stats.s_hp = both<StatPool>(
                std::ceil(stats.s_hp.maximum + gain(stats.s_hp.maximum, party.e_hp)));
            break;
        case SlotStat::Mp:
            stats.s_mp = both<StatPool>(std::ceil(stats.s_mp.maximum + gain(stats.s_mp.maximum)));
            break;
        case SlotStat::Speed:
            stats.s_acp = both<ActionPace>(std::ceil(stats.s_acp.speed + gain(stats.s_acp.speed)));
            break;
        case SlotStat::Critical:
            // This and the next three stats gain the strength itself, not a share of their value,
            // so a hero with 0 gains too.
            stats.s_cri += strength;
            break;
        case SlotStat::CriticalDamage:
            stats.s_fatal += strength;
            break;
        case SlotStat::Accuracy:
            stats.s_hit += strength;
            break;
        case SlotStat::Dodge:
            stats.s_dodge += strength;
            break;
        // The party's percentages are lost here as well, because they only count inside a buff of
        // the matching stat.
        case SlotStat::None:
            break;
    }
}

// Lives only while Monster::fields runs, which moves the useful parts into `drops`.
struct DropRecord {
    Item item;
    std::string item_image;

    void fields(Fields& f) {
        f.lenient("item", item);
        f("item_image", item_image);
    }
};

// The first two numbers, or an only one that stands for both.
template <typename Pair>
void takePair(Pair& pair, const std::vector<double>& numbers) {
    // An empty list leaves the pair as it was. The list 300, 500 gives a current value of 300 out
    // of 500.
    if (!numbers.empty()) {
        pair = {numbers.front(), numbers.size() > 1 ? numbers[1] : numbers.front()};
    }
}

}  // namespace

// Does not look at the item's type or wearer; the caller picks what counts.
void EquipmentTotals::addItem(const Item& item, const Specs& specs) {
    mindmg += item.mindmg;
    maxdmg += item.maxdmg;
    att += item.att;
    odef += static_cast<double>(item.def) + item.odef;
    hp += static_cast<double>(item.hp) + gradeHp(item, specs);
    mp += item.mp;
    cri += item.cri;
    fatal += item.fatal;
    dodge += item.dodge;
    hit += item.hit;
    acp += item.acp;
    // Two worn items with the same special give two entries.
    if (item.special > 0) {
        special.push_back(item.special);
    }
}

void EquipmentTotals::addJewel(int j_idx, const Specs& specs) {
    const JewelSpec* jewel = specs.getjewelSpec(j_idx);
    if (!jewel) {
        return;
    }
    // A jewel whose stat is in no row passes through without effect.
    for (const JewelEffect& effect : kJewelEffects) {
        if (effect.stat == jewel->j_stat) {
            this->*effect.total += jewel->*effect.amount;
        }
    }
}

// Swapping steps changes the result. Defence 100 with 20 from items, 30 from evolution and a buff
// of 0.25 gives 150 + ceil(37.5) = 188; with the buff before evolution it would be 180.
CombatStats buildCombatStats(const Hero& hero, const StatBonuses& bonuses) {
    CombatStats stats = equipped(hero, bonuses.equipment);
    addEvolution(stats, bonuses.evolution);
    addSlotBuff(stats, bonuses.slot, bonuses.partyEvolution);
    return stats;
}

// Needs u_lev to be set. It overwrites values such as s_counter and s_hit, so a caller that wants
// others sets them afterwards. Only attack, defence and HP grow: a base of 50 with 3 a level is 62
// at level 5.
void growFromSpec(Hero& hero, const UnitSpec& kind) {
    // Level 1 has the plain values of the kind.
    const int levelsGained = hero.u_lev - 1;
    hero.s_att = kind.s_att + kind.s_up_att * levelsGained;
    hero.s_def = kind.s_def + kind.s_up_def * levelsGained;
    hero.s_hp = kind.s_hp + kind.s_up_hp * levelsGained;
    hero.s_up_att = kind.s_up_att;
    hero.s_up_def = kind.s_up_def;
    hero.s_up_hp = kind.s_up_hp;
    hero.s_mp = kind.s_mp;
    hero.s_cri = kind.s_cri;
    hero.s_fatal = kind.s_fatal;
    hero.s_dodge = kind.s_dodge;
    hero.s_hit = kind.s_hit;
    hero.s_acp = kind.s_acp;
    hero.s_counter = kind.s_counter;
    hero.s_name = kind.s_name;
    hero.s_job = kind.s_job;
    hero.s_sex = kind.s_sex;
    hero.s_img = kind.s_img;
    hero.s_image_num = kind.s_image_num;
    hero.s_att_type = kind.s_att_type;
    hero.action_grp = kind.action_grp;
}

void UnitImage::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, filename, ifolder)
}

// Leaves `skillU` empty, since the record gives only skill numbers and levels, in skillArr.
void Monster::fields(Fields& f) {
    // Bosses name their job and level otherwise; the usual names hold where both are given.
    f("b_job", s_job);
    f("s_lv", u_lev);
    BRIMHOLD_EACH_FIELD(f, s_num, u_lev, s_name, s_sex, s_job, s_class)
    f.required("s_img", s_img);
    BRIMHOLD_EACH_FIELD(f, s_image_num, action_grp, s_att_type, s_att_min, s_att_max, s_def, s_cri,
                        s_fatal, s_dodge, s_hit, s_counter, r_acp, s_faint, hp_suction, dis_dmg,
                        t_hp, t_mp, special, skillArr)
    std::vector<double> hp;
    // The pools arrive as lists of one or two numbers, so they are read into vectors and then
    // handed to takePair.
    std::vector<double> mp;
    std::vector<double> acp;
    f.required("s_hp", hp);
    f("s_mp", mp);
    f("s_acp", acp);
    takePair(s_hp, hp);
    takePair(s_mp, mp);
    takePair(s_acp, acp);

    BRIMHOLD_EACH_FIELD(f, c_round, drop_gold)
    std::vector<DropRecord> drop_item;
    f("drop_item", drop_item);
    for (DropRecord& drop : drop_item) {
        // A raid boss's drops name their picture beside the item, and may have no more than that.
        if (drop.item.item_image.empty()) {
            // A picture that the item has itself takes precedence.
            drop.item.item_image = std::move(drop.item_image);
        }
        // Has to follow the step above, so that a drop with id 0 is kept for its picture. One with
        // neither is left out.
        if (drop.item.id != 0 || !drop.item.item_image.empty()) {
            drops.push_back(std::move(drop.item));
        }
    }
}

}  // namespace brimhold
