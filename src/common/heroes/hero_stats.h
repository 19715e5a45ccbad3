// The figures that the screens show for a hero: its own values, its equipment and its evolution.
#pragma once

#include <span>

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "data/specs/unit_specs.h"

namespace brimhold {

class PlayerData;
class Specs;

// What worn items and their jewels add. An attack jewel raises both damage bounds.
struct ItemStatSums {
    double mindmg = 0;
    double maxdmg = 0;
    double att = 0;
    double def = 0;  // With the extra defence.
    double hp = 0;
    double gradeHp = 0;  // The main value of HP accessories, which `hp` leaves out.
    double mp = 0;
    double cri = 0;
    double fatal = 0;
    double dodge = 0;
    double acp = 0;
    double hit = 0;
    bool weapon = false;
};

// For a hero of the player.
ItemStatSums itemStatSetting(const PlayerData& data, Id unit_idx);
// For another player's hero: `items` holds that player's equipment and jewels, completed.
ItemStatSums itemStatSetting(const Specs& specs, std::span<const Item> items, Id unit_idx);

// The screens agree on an armed hero, and differ on one without a weapon.
enum class StatRule {
    Detail,   // Both ends add the summed minimum damage, and the attack options.
    Hall,     // The upper end adds the summed maximum. HP accessories never count.
    Foreign,  // Another player's hero: as Detail, but without the attack options.
};

struct HeroStats {
    double minDamage = 0;
    double maxDamage = 0;
    double def = 0;
    double hp = 0;
    double mp = 0;
    double cri = 0;
    double fatal = 0;
    double acp = 0;
    double hit = 0;
    double dodge = 0;

    bool operator==(const HeroStats&) const = default;
};

// All zeros when the game data has no such row.
EvolveStatSpec evolutionBonus(const Specs& specs, Job job, int step);

HeroStats heroStats(const Hero& hero, const ItemStatSums& items, const EvolveStatSpec& evolution,
                    StatRule rule);
// A hero of the player, with what it wears and at its present evolution step.
HeroStats heroStats(const PlayerData& data, const Hero& hero, StatRule rule = StatRule::Detail);

// "120 ~ 150"
std::string damageRangeText(const HeroStats& stats);

}  // namespace brimhold
