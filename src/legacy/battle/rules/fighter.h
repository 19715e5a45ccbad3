// A unit as the rules of the legacy engines see it: its record, and what a battle adds to it.
#pragma once

#include <optional>
#include <vector>

#include "combat/rules/active_effect.h"
#include "legacy/battle/rules/records.h"

namespace brimhold {
class Random;
}

namespace brimhold::legacy::battle {

using combat::ActiveEffect;
using combat::EffectId;

// The record's stats with the active effects on top. Every full update works them out anew.
struct Condition {
    double dmgMin = 0;
    double dmgMax = 0;
    double def = 0;
    double cri = 0;
    double fatal = 0;
    double dodge = 0;
    double gaugeRate = 0;
    bool headBing = false;  // Stunned.
};

struct Fighter {
    Fighter(UnitData record, Side side, int num);

    UnitData data;
    Side side;
    int num;  // The slot.
    bool live = true;

    Condition now;
    std::vector<ActiveEffect> ab;  // They never merge: each application is one more.
    // While it owes a counterattack: the percentage to which its next hit is scaled.
    std::optional<double> isCounter;

    double hpRatio() const;
    double mpRatio() const;
    // Holds HP under their maximum, and MP between 0 and theirs.
    void clampVitals();
    double rollDamage(Random& random) const;
    void stepCooldowns(double ticks);
    // Forgets what the effects did to `now`.
    void resetCondition();

    // Appends the effect with its full duration. It ticks in the next full update.
    EffectId addEffect(ActiveEffect effect);
    bool carries(EffectId id) const;
    bool carriesImage(int image) const;
    // A faint goes by its category, a stun by having the stun as its only code.
    bool isFainted() const;
    bool isStunned() const;

private:
    int effectsAdded_ = 0;
};

using Fighters = std::vector<Fighter*>;

}  // namespace brimhold::legacy::battle
