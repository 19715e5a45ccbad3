// The turn-based engine comes in two editions. This is all in which they differ.
#pragma once

#include <array>

namespace brimhold::legacy::battle {

// The defaults are those of the first edition.
struct Edition {
    // Attacks and skills each have a lock of their own, so that the end of a skill does not end an
    // attack beside it.
    bool twoLocks = false;
    // Auto-play picks a skill once its side's gauge has run further than this; 1 is full.
    double autoPlayFill = 1.2;
    // The gauge bar stays within its groove in the frame in which an attack starts.
    bool capsGaugeBar = false;
    std::array<double, 3> hurtTint{155 / 255.0, 0, 43 / 255.0};

    // An attacker goes home without a blow when its target is dead or the engine has stopped.
    bool sparesTheDead = false;
    // A defender under the reflecting shield does not counterattack.
    bool shieldForbidsCounter = false;

    // The update of a stunned unit does not fire its side's queued skill.
    bool marksStun = true;
    // The skill stays queued while its caster has no opponent.
    bool waitsForOpponents = false;
    // A skill is dodged as it is applied, against the caster's hit. Otherwise each target tries as
    // the skill lands, against its own.
    bool dodgesAtCast = false;
    // The meteor that applies its skill releases the skill lock first.
    bool meteorReleases = false;
    // Milliseconds at speed 1 from a finish step to the release of the skill lock.
    double releaseDelay = 500;
    // Which targets' finish steps release the lock, and which tidy up: all, or the last one's.
    bool everyTargetReleases = false;
    bool everyTargetTidies = true;

    bool petHoldsLock = false;
};

inline constexpr Edition kUnitLib{};

inline constexpr Edition kUnitLib2{.twoLocks = true,
                                   .autoPlayFill = 1.3,
                                   .capsGaugeBar = true,
                                   .hurtTint = {0.6, 0, 0.16},
                                   .sparesTheDead = true,
                                   .shieldForbidsCounter = true,
                                   .marksStun = false,
                                   .waitsForOpponents = true,
                                   .dodgesAtCast = true,
                                   .meteorReleases = true,
                                   .releaseDelay = 100,
                                   .everyTargetReleases = true,
                                   .everyTargetTidies = false,
                                   .petHoldsLock = true};

}  // namespace brimhold::legacy::battle
