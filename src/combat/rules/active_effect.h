// A buff, a debuff or a damage over time while it lies on a fighter.
#pragma once

#include "combat/rules/codes.h"

namespace brimhold::combat {

struct Fighter;

// Names an effect among those that its carrier has ever had.
enum class EffectId : int { None = 0 };

// Times are in time units: frames at 60 a second, multiplied by the battle speed.
struct ActiveEffect {
    Category category{};
    double s_stat_per = 0;  // The strength of the codes; a percentage for most.
    StatCodes codes{};
    int image = 0;  // The skill's image number: it picks the icon, and some rules are tied to it.
    double duration = 0;
    double interval = 0;  // Between two ticks.
    double s_hpDot = 0;   // HP lost at each tick; negative for a gain.
    double s_mpDot = 0;
    const Fighter* s_attacker = nullptr;

    // Set when the effect is put on a fighter.
    EffectId id = EffectId::None;
    double left = 0;
    double countdown = 0;  // To the next tick.

    bool inForce() const { return left >= 0; }
};

}  // namespace brimhold::combat
