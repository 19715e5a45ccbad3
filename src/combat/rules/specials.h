// What an accessory special does when it fires.
#pragma once

#include "combat/rules/effects.h"
#include "combat/rules/fighter.h"

namespace brimhold::combat {

// A fighter may wear more, but only this many are ever tried.
inline constexpr std::size_t kSpecialsTried = 2;

// What happened to one candidate. The effect is on it already; the HP are the caller's to change.
struct SpecialStrike {
    Fighter* target = nullptr;
    Resistance resistance = Resistance::None;
    EffectId effect = EffectId::None;  // A new effect, which needs its visual.
    std::optional<double> heal{};
    std::optional<double> damage{};
    bool reached = true;  // False when the special passes the candidate by.
};

// Rolls the special's chance; nothing comes back when that fails.
std::vector<SpecialStrike> fireSpecial(const AccessorySpecial& special, Fighter& owner,
                                       const Fighters& everyone, Random& random);

}  // namespace brimhold::combat
