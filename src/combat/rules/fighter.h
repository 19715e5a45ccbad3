// A hero or a monster as the combat rules see it: its record, and all that a battle adds to it.
#pragma once

#include <optional>
#include <vector>

#include "combat/rules/active_effect.h"
#include "combat/rules/codes.h"
#include "combat/rules/formulas.h"
#include "combat/rules/skills.h"
#include "data/stats/combat_stats.h"

namespace brimhold::combat {

// What the record and the active effects add up to. Every full step works it out anew.
struct Condition {
    double dmgMin = 0;
    double dmgMax = 0;
    double def = 0;
    double cri = 0;
    double criPer = 0;  // Added to the critical chance, in percentage points.
    double fatal = 0;   // The critical bonus, in thousandths.
    double dodge = 0;
    double gaugeGain = 0;

    bool headBing = false;  // Stunned.
    bool silence = false;
    bool confused = false;
    bool imm = false;  // Immune to debuffs and disabling effects.
    bool reverseHeal = false;
    bool removeHeal = false;
};

// The percentages by which sudden death cuts defence and healing.
struct SuddenDeath {
    double defence = 0;
    double heal = 0;
};

// A skill that an accessory fires by chance.
struct AccessorySpecial {
    SkillSpec skill;
    SpecialTrigger effectType = SpecialTrigger::None;
    double chance = 0;  // Percent.
};

struct Fighter {
    Fighter(CombatStats record, Side side, int num, StatType statType);

    CombatStats data;
    Side side;
    int num;  // Heroes by slot from 1, monsters 100 times their place.
    StatType statType;
    bool live = true;

    Condition now;
    std::vector<ActiveEffect> ab;
    std::vector<AccessorySpecial> specialAttack;

    bool isAuto = false;  // Chooses and queues its own skills.
    bool combo = false;   // The next basic attack is a combo strike.
    // While a counterattack is pending: the percentage of a basic attack that it deals.
    std::optional<double> counter;
    SuddenDeath nerf;

    // The clocks of the steady MP gain and of the equipment's regeneration, in time units.
    double manaClock = 1;
    double regenerationClock = 1;

    AttackType attackType() const { return static_cast<AttackType>(data.s_att_type); }
    bool canCast() const { return live && !now.headBing && !now.silence; }
    // Heals on the others hurt them or are lost. It goes by the effects, because `now` only follows
    // with the fighter's next step.
    bool takesHeals() const;

    double hpRatio() const { return ratio(data.s_hp.current, data.s_hp.maximum); }
    double mpRatio() const { return ratio(data.s_mp.current, data.s_mp.maximum); }
    // Above 1 while the fighter waits for its turn.
    double gaugeRatio() const { return data.s_acp.gauge / kFullGauge; }

    // A whole number from the present damage range.
    double rollDamage(Random& random) const;

    bool carriesImage(int image) const;
    bool carriesCode(StatCode code) const;
    ActiveEffect* findEffect(EffectId id);

    // Appends the effect with its full duration. Its first tick comes with the next full step.
    EffectId addEffect(ActiveEffect effect);

    // Forgets what the effects did to `now`.
    void resetCondition();

private:
    int effectsAdded_ = 0;
};

using Fighters = std::vector<Fighter*>;

}  // namespace brimhold::combat
