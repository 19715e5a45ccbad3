// What one blow does, in the turn-based engine and in the real-time one.
#pragma once

#include "legacy/battle/rules/fighter.h"

namespace brimhold::legacy::battle {

enum class BlowKind { Normal, Skill };

// The changes of HP and the faint are left to the caller, who shows them.
struct Outcome {
    double total = 0;  // What the target's HP change by: negative for damage.
    bool advantage = false;
    bool critical = false;
    bool breaksDefence = false;
    bool emptiesGauge = false;
    bool faints = false;
    std::vector<double> reflected;  // The attacker's losses, one for each reflecting effect.
    double stolen = 0;              // The attacker's gain.
};

// `dmg` is damage before defence, or a heal when it is not positive. Settles the target's gauge and
// who owes a counterattack.
Outcome resolveHit(Fighter& target, Fighter& attacker, double dmg, BlowKind kind, Random& random);

// Here damage is negative and rounds down, and nothing is critical, reflected or countered.
Outcome resolveRealTimeHit(Fighter& target, const Fighter& attacker, double dmg, Random& random);

// The dodge of a normal attack, which has a chance of at most 80 %.
bool dodges(const Fighter& target, const Fighter& attacker, Random& random);

// Turn-based units walk up to their target by their weapon; real-time ones shoot by their job.
bool isRanged(Job job);

}  // namespace brimhold::legacy::battle
