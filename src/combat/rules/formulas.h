// The arithmetic and the chance tests that many combat rules share. Every test has its own range
// and its own strictness, and the game's balance rests on them: they are not interchangeable.
#pragma once

#include "data/codes.h"

namespace brimhold {
class Random;
}

namespace brimhold::combat {

// An action gauge gives a turn at this value.
inline constexpr double kFullGauge = 180;
// What a turn leaves of the gauge.
inline constexpr double kSpentGauge = 0.01;

// part / whole, or 0 when there is no whole.
double ratio(double part, double whole);

// What `defence` lets through of `amount`, not rounded.
double afterDefence(double amount, double defence);

// Whether a hero or monster of the first job deals more to one of the second.
bool hasJobAdvantage(Job attacker, Job target);

// In whole percent. The rating's share approaches 60; `bonus` is added to it.
double criticalChance(double rating, double bonus);

// In percent, at most 80.
double cappedDodgeChance(double dodge, double hit);

// True when `percent` x 10 reaches a draw from 1 to 1000.
bool rollPercent(double percent, Random& random);

}  // namespace brimhold::combat
